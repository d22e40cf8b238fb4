export interface ListNode<T> {
  id: string
  data: T
  pre?: ListNode<T>
  next?: ListNode<T>
}

/** A doubly linked list whose nodes are also found by id. */
export class IndexedLinkedList<T = number> {
  head?: ListNode<T>
  last?: ListNode<T>
  readonly indexMap = new Map<string, ListNode<T>>()

  get size() {
    return this.indexMap.size
  }

  push(id: string, data: T): ListNode<T> {
    const existing = this.indexMap.get(id)
    if (existing) {
      console.warn('组件已存在List中，无法再次添加')
      return existing
    }
    const node: ListNode<T> = { id, data, pre: this.last }
    if (this.last) this.last.next = node
    else this.head = node
    this.last = node
    this.indexMap.set(id, node)
    return node
  }

  get(id: string) {
    return this.indexMap.get(id)
  }

  /** Sorts the items in place by the two keys; the list holds each item's first key under its id. */
  static generateNumberList<I, K extends keyof I>(items: I[], idKey: K, firstKey: K, secondKey: K) {
    const number = (item: I, key: K) => Number(item[key])
    items.sort(
      (a, b) => number(a, firstKey) - number(b, firstKey) || number(a, secondKey) - number(b, secondKey),
    )
    const list = new IndexedLinkedList()
    for (const item of items) list.push(String(item[idKey]), number(item, firstKey))
    return list
  }
}
