import { reactive } from 'vue'

export interface PermData {
  /** May open the administrators' screens. */
  isManager?: boolean
  /** May grant and take back the manager right. */
  superManager?: boolean
  /** Previews and exported pictures carry no watermark. */
  disableWaterMask?: boolean
}

/** What the signed-in user may do. One record for the life of the page, filled by the session. */
export const permData = reactive<PermData>({})
