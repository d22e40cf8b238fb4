import type { InjectionKey, Ref } from 'vue'

/** Set while a call of the form runs, whichever of its parts makes it: the form takes no input then. */
export const formBusy: InjectionKey<Ref<boolean>> = Symbol('formBusy')
