// Pictures of the articles on class diagrams and database models.

const field = (name, type, more) => ({ name, type, ...more })
/**
 * Without `outParam` the property is present but undefined, as for `cancel`.
 */
const method = (name, inParams = [], outParam) => ({ name, inParams, outParam })
/**
 * The height follows from the rows: 30 for the header and 33 for each row. `Order` has three
 * fields and two methods, so 30 + 33 * 5 = 195. The points in `inOrder` and `inTable` count on
 * these numbers, and so do the areas around the nodes.
 */
const box = (type, title, [x, y, width], fields, others = [], record = {}) => ({
  type,
  at: [x, y],
  size: [width, 30 + 33 * (fields.length + others.length)],
  header: { title },
  rows: [fields, others],
  record,
})

/**
 * In `order.left@281` the number is a height on the drawing. `Customer` starts at 200 and is 162
 * high, so its middle is 200 + 81 = 281 and the line to it runs level.
 */
const classes = {
  title: '订单对象模型',
  kind: 'CLASS_DIAGRAM',
  size: [1050, 760],
  nodes: {
    payable: box('INTERFACE_NODE', 'Payable', [400, 40, 270], [], [method('pay', [], { type: 'boolean' })]),
    customer: box(
      'CLASS_NODE',
      'Customer',
      [40, 200, 250],
      [field('id', 'int', { isId: true }), field('name', 'string'), field('phone', 'string')],
      [method('rename', [{ name: 'name', type: 'string' }])],
    ),
    order: box(
      'CLASS_NODE',
      'Order',
      [400, 200, 270],
      [field('id', 'int', { isId: true }), field('createdAt', 'Date'), field('total', 'double')],
      [method('pay', [], { type: 'boolean' }), method('cancel')],
    ),
    item: box(
      'CLASS_NODE',
      'OrderItem',
      [400, 510, 270],
      [field('product', 'string'), field('count', 'int'), field('price', 'double')],
    ),
  },
  lines: [
    ['order.left@281', 'customer.right', '', 'ASSOCIATION'],
    ['order.top', 'payable.bottom', '', 'IMPLEMENTS'],
    ['item.top', 'order.bottom', '', 'COMPOSITION'],
  ],
}

const column = (code, name, type, more) => ({ code, name, type, ...more })
/**
 * One object shared by both tables, so a change to it would show in each.
 */
const key = column('id', '编号', 'bigint', { isPrimaryKey: true, isAutoIncrement: true, permitNull: false })
/**
 * Covers a single column, named by its code and not by its title.
 */
const index = (code, name, fieldCode) => ({ code, name, fields: [{ fieldCode }] })
const tables = {
  title: '订单数据库',
  kind: 'ER_DIAGRAM',
  size: [1050, 760],
  nodes: {
    customer: box(
      'DB_TABLE_NODE',
      '客户',
      [640, 60, 370],
      [
        key,
        column('name', '姓名', 'varchar', { length: 64 }),
        column('phone', '电话', 'varchar', { length: 20 }),
      ],
      [index('i_phone', '按电话查询', 'phone')],
      { name: '客户', code: 't_customer' },
    ),
    order: box(
      'DB_TABLE_NODE',
      '订单',
      [40, 60, 400],
      [
        key,
        column('customer_id', '客户编号', 'bigint', { isForeignKey: true }),
        column('created_at', '下单时间', 'datetime'),
        column('total', '总金额', 'decimal', { length: 10 }),
      ],
      [index('i_customer', '按客户查询', 'customer_id')],
      { name: '订单', code: 't_order' },
    ),
  },
  lines: [['order.right@143', 'customer.left']],
}

/** Where a drawing's point lies on the page: the paper's corner is at [210, 128] in a window of this size. */
const at = (x, y) => [210 + x, 128 + y]
/**
 * Moves only the corner; width and height stay, as page and drawing have the same scale here.
 * `around(20, 40, 590, 245)` gives [230, 168, 590, 245].
 */
const around = (x, y, width, height) => [...at(x, y), width, height]

/**
 * The first name opens a menu of the main bar and the others are clicked in turn. They go one
 * after another because an entry can be clicked only once the one before has shown it.
 */
const menu = async (studio, ...names) => {
  await studio.click(studio.page.locator('.main-menu-name', { hasText: names[0] }))
  for (const name of names.slice(1)) await studio.click(studio.page.getByRole('menuitem', { name }))
}

/** A still of `part` of a drawing after `act`. */
const still = (scene, part, act) => async (studio) => {
  // No width or height is given, because `at` is right only for the default window.
  await studio.open(scene, { alone: true })
  await act?.(studio)
  await studio.rest()
  return studio.still(part)
}
/** A still of the dialog or pane that a command of the code menu opens. */
const opened = (scene, command) =>
  still(scene, '.el-dialog, .el-drawer', async (studio) => {
    // The selector given to `still` covers both a dialog and a drawer, so the caller need not know
    // which of the two a command opens.
    await menu(studio, '代码', command)
    await studio.rest(1500)
  })

/**
 * `exact` keeps longer names that contain this one from matching, and `first()` settles the case
 * of several equal buttons, which would otherwise make the click fail.
 */
const button = (studio, name) => studio.click(studio.page.getByRole('button', { name, exact: true }).first())

// Parts of the drawings: a class and a table with room around them.
const order = around(380, 180, 470, 235)
/**
 * The order table spans 40 to 440 and 60 to 255. The area reaches to 610 and 285, which leaves
 * room for tools and stops short of the customer table at 640.
 */
const table = around(20, 40, 590, 245)
/**
 * Points within rows. The header spans 200 to 230, so 215 is its middle. The second field spans
 * 263 to 296 and holds 280; the first method, after three fields, spans 329 to 362 and holds 345.
 * Adding or removing a field in `classes.order` moves the rows and calls for new numbers.
 */
const inOrder = { title: at(440, 215), field: at(500, 280), method: at(500, 345) }
/**
 * Counted in the same way from 60: the second column spans 123 to 156, and the index, after four
 * columns, 222 to 255.
 */
const inTable = { title: at(130, 75), column: at(130, 142), index: at(130, 240) }

/**
 * `part` is in page coordinates, so places on the drawing go through `around`. The bare [0, 335,
 * 186, 320] of `component.png` lies left of the paper, which starts at 210.
 */
const onClass = (part, act) => still(classes, part, act)
const onTable = (part, act) => still(tables, part, act)

/** The fields of a row where it stands. */
const editRow = (row) => (studio) => studio.doubleClick(row)
/** The pane with all that a row can say. */
const editMore = (row) => async (studio) => {
  // The button is looked for only after the double click, which brings the row into editing.
  await studio.doubleClick(row)
  await button(studio, '编辑')
  await studio.rest(600)
}
/**
 * The node is selected first and the pointer then stays on the row, so the still shows what
 * hovering over a row of a selected node brings up.
 */
const pointAt = (title, row) => async (studio) => {
  await studio.click(title)
  await studio.move(row)
}

/**
 * Stops with the list of things to add open; nothing is chosen from it.
 */
const addTo = (title) => async (studio) => {
  await studio.click(title)
  await button(studio, '新增')
  await studio.rest(600)
}

/**
 * Every entry opens its drawing afresh, so edits made for one picture do not depend on those of
 * another. `intro.mjs` takes four of these functions by their keys.
 */
export default {
  'articles/LowCodeDemo/class.gif': async (studio) => {
    await studio.open(classes, { alone: true })
    return studio.film(around(20, 20, 800, 480), async () => {
      await studio.click(inOrder.title)
      await button(studio, '新增')
      await button(studio, '字段')
      await studio.type('remark')
      // Enter ends the editing before the context menu is opened, so the preview is asked for with
      // the new field in place.
      await studio.key('Enter')
      await studio.rightClick(inOrder.title)
      await studio.click(studio.page.getByRole('menuitem', { name: '代码预览' }))
      await studio.hold(2000)
    })
  },
  'articles/LowCodeDemo/er.gif': async (studio) => {
    await studio.open(tables, { alone: true })
    return studio.film(around(20, 20, 1010, 480), async () => {
      await studio.click(inTable.title)
      await button(studio, '新增')
      await button(studio, '字段')
      await studio.type('remark')
      // Tab goes on from the column's code to its name, so the two texts land in separate inputs.
      await studio.key('Tab')
      await studio.type('备注')
      await studio.key('Enter')
      await studio.rightClick(inTable.title)
      await studio.click(studio.page.getByRole('menuitem', { name: 'SQL预览' }))
      await studio.hold(2000)
    })
  },

  'articles/DatabaseModelDemo/tableInfo.png': onTable(around(20, 40, 700, 400), async (studio) => {
    await studio.click(inTable.title)
    // Selecting the table comes first, as the button belongs to what is selected.
    await button(studio, '编辑')
  }),
  'articles/DatabaseModelDemo/addFieldIndex.png': onTable(table, addTo(inTable.title)),
  'articles/DatabaseModelDemo/updateField.png': onTable(table, editRow(inTable.column)),
  'articles/DatabaseModelDemo/updateFieldDetail.png': onTable(
    around(20, 40, 760, 540),
    editMore(inTable.column),
  ),
  'articles/DatabaseModelDemo/updateIndex.png': onTable(table, editRow(inTable.index)),
  'articles/DatabaseModelDemo/updateIndexDetail.png': onTable(
    around(20, 40, 760, 590),
    editMore(inTable.index),
  ),
  'articles/DatabaseModelDemo/sort.png': onTable(table, pointAt(inTable.title, inTable.column)),
  'articles/DatabaseModelDemo/delete.png': onTable(table, pointAt(inTable.title, inTable.index)),
  'articles/DatabaseModelDemo/previewSql.png': opened(tables, 'SQL预览'),
  'articles/DatabaseModelDemo/previewCode.png': opened(tables, '代码预览'),
  'articles/DatabaseModelDemo/downloadSql.png': opened(tables, 'SQL下载'),
  'articles/DatabaseModelDemo/downloadCode.png': opened(tables, '代码下载'),

  'articles/ObjectModelDemo/component.png': onClass([0, 335, 186, 320]),
  'articles/ObjectModelDemo/interface.png': onClass(around(380, 20, 310, 120)),
  'articles/ObjectModelDemo/class.png': onClass(order, (studio) => studio.click(inOrder.title)),
  'articles/ObjectModelDemo/field.png': onClass(order, editRow(inOrder.field)),
  'articles/ObjectModelDemo/method.png': onClass(order, editRow(inOrder.method)),
  'articles/ObjectModelDemo/relation.png': onClass(around(20, 20, 680, 480)),
  'articles/ObjectModelDemo/add.png': onClass(order, addTo(inOrder.title)),
  'articles/ObjectModelDemo/delete.png': onClass(order, pointAt(inOrder.title, inOrder.method)),
  'articles/ObjectModelDemo/update.png': onClass(order, editRow(inOrder.field)),
  'articles/ObjectModelDemo/updateDetail.png': onClass(around(380, 180, 660, 480), editMore(inOrder.field)),
  'articles/ObjectModelDemo/sort.png': onClass(order, pointAt(inOrder.title, inOrder.field)),
  'articles/ObjectModelDemo/previewCode.png': opened(classes, '代码预览'),
  'articles/ObjectModelDemo/previewSql.png': opened(classes, 'SQL预览'),
  'articles/ObjectModelDemo/downloadCode.png': opened(classes, '代码下载'),
  'articles/ObjectModelDemo/downloadSql.png': opened(classes, 'SQL下载'),
  'articles/ObjectModelDemo/toEr.png': onClass(undefined, async (studio) => {
    // Here `part` is undefined, so `studio.still` gets no area. The longer rest gives the
    // conversion time to finish before the capture.
    await menu(studio, '代码', '类图转数据库模型图')
    await studio.rest(2500)
  }),

  // What the community page shows of the articles.
  'articles/LowCodeDemo/LowCode.png': opened(classes, '代码预览'),
  'articles/DatabaseModelDemo/cover.png': onTable(around(20, 20, 1010, 300)),
  'articles/ObjectModelDemo/cover.png': onClass(around(20, 20, 680, 480)),
}
