/*
 * Describes the BPMN icons as data: how the palette groups and finds them, and which numeric node
 * type each one has. The icons come in runs, each with a category and a first value, and a line's
 * position in its run gives the rest of the number. `paletteGroups` takes the group, name and
 * categories from here and compares this very object to place BPMN apart from the other vendors.
 * The order of `categories` decides the order on offer, not the order of the runs: events are
 * offered before gateways, though gateways have the lower numbers.
 */
import { NodeTypeGroup, PaletteGroup } from '../nodeTypeGroup.ts'
import type { Vendor } from './Vendor.ts'

/**
 * In the first run `ABSTRACT_TASK` is 73001, `ABSTRACTCALLACTIVITY` 73002 and the last line,
 * `USERCALLACTIVITY`, 73033. Inserting, removing or reordering lines would shift the values after
 * them and turn icons in stored drawings into others, so a new icon belongs at the end of a run:
 * here it would get 73034, with room up to 73100 before the data run starts. Events fill three
 * runs, from 73301, 73401 and 73501, under one category. The first word of a line is the member
 * name and the rest its caption. Member names must be unique, as `nodeTypeByName` looks among
 * vendor icons before `NodeType`.
 */
export const bpmn: Vendor = {
  group: PaletteGroup.BPMN,
  name: 'BPMN',
  keywords: '组件,bpmn,流程',
  picturesHaveSize: true,
  editable: true,
  categories: [
    [NodeTypeGroup.BPMN_COMMON, 'BPMN/Common'],
    [NodeTypeGroup.BPMN_ACTIVITY, 'BPMN/Activity'],
    [NodeTypeGroup.BPMN_DATA, 'BPMN/Data'],
    [NodeTypeGroup.BPMN_EVENT, 'BPMN/Event'],
    [NodeTypeGroup.BPMN_GATEWAY, 'BPMN/Gateway'],
  ],
  icons: [
    {
      category: NodeTypeGroup.BPMN_ACTIVITY,
      first: 73001,
      icons: `
ABSTRACT_TASK Abstract Task
ABSTRACTCALLACTIVITY Abstract Call Activity
ADHOC_SUB_PROCESS Ad-Hoc Sub-Process
BUSINESS_RULE_TASK Business Rule Task
BUSINESSRULECALLACTIVITY Business Rule Call Activity
EVENT_SUB_PROCESS Event Sub-Process
INTERRUPTING_COMPENSATION_EVENTSUB_PROCESS Interrupting Compensation Event Sub-Process
INTERRUPTING_CONDITIONAL_EVENTSUB_PROCESS Interrupting Conditional Event Sub-Process
INTERRUPTING_ERROR_EVENTSUB_PROCESS Interrupting Error Event Sub-Process
INTERRUPTING_ESCALATION_EVENTSUB_PROCESS Interrupting Escalation Event Sub-Process
INTERRUPTING_MESSAGE_EVENT_SUB_PROCESS Interrupting Message Event Sub-Process
INTERRUPTING_MULTIPLE_EVENTSUB_PROCESS Interrupting Multiple Event Sub-Process
INTERRUPTING_PARALLELMULTIPLE_EVENTSUB_PROCESS Interrupting Parallel Multiple Event Sub-Process
INTERRUPTING_SIGNAL_EVENTSUB_PROCESS Interrupting Signal Event Sub-Process
INTERRUPTING_TIMER_EVENTSUB_PROCESS Interrupting Timer Event Sub-Process
MANUAL_TASK Manual Task
MANUALCALLACTIVITY Manual Call Activity
NON_INTERRUPTING_CONDITIONAL_EVENTSUB_PROCESS Non-Interrupting Conditional Event Sub-Process
NON_INTERRUPTING_ESCALATION_EVENTSUB_PROCESS Non-Interrupting Escalation Event Sub-Process
NON_INTERRUPTING_MESSAGE_EVENT_SUB_PROCESS Non-Interrupting Message Event Sub-Process
NON_INTERRUPTING_MULTIPLE_EVENTSUB_PROCESS Non-Interrupting Multiple Event Sub-Process
NON_INTERRUPTING_PARALLELMULTIPLE_EVENTSUB_PROCESS Non-Interrupting Parallel Multiple Event Sub-Process
NON_INTERRUPTING_SIGNAL_EVENTSUB_PROCESS Non-Interrupting Signal Event Sub-Process
NON_INTERRUPTING_TIMER_EVENTSUB_PROCESS Non-Interrupting Timer Event Sub-Process
RECEIVE_TASK Receive Task
SCRIPT_TASK Script Task
SCRIPTCALLACTIVITY Script Call Activity
SEND_TASK Send Task
SERVICE_TASK Service Task
BPMN_SUB_PROCESS Sub-Process
TRANSACTION Transaction
USER_TASK User Task
USERCALLACTIVITY User Call Activity
`,
    },
    {
      category: NodeTypeGroup.BPMN_DATA,
      first: 73101,
      icons: `
DATA_INPUT_COLLECTION Data Input Collection
DATA_INPUT Data Input
DATA_OBJECT_COLLECTION Data Object Collection
DATA_OBJECT Data Object
DATA_OUTPUT_COLLECTION Data Output Collection
DATA_OUTPUT Data Output
BPMN_DATA_STORE Data Store
`,
    },
    {
      category: NodeTypeGroup.BPMN_GATEWAY,
      first: 73201,
      icons: `
COMPLEX_GATEWAY Complex Gateway
EVENT_BASED_GATEWAY_START_PROCESS Event Based Gateway Start Process
EVENT_BASED_GATEWAY Event Based Gateway
EXCLUSIVE_GATEWAY_WITH_MARKER Exclusive Gateway with Marker
EXCLUSIVE_GATEWAY_WITHOUT_MARKER Exclusive Gateway without Marker
INCLUSIVE_GATEWAY Inclusive Gateway
PARALLEL_EVENT_BASED_GATEWAY_START_PROCESS Parallel Event Based Gateway Start Process
PARALLEL_GATEWAY Parallel Gateway
`,
    },
    {
      category: NodeTypeGroup.BPMN_EVENT,
      first: 73301,
      icons: `
INTERRUPTING_COMPENSATION_START_EVENT Interrupting Compensation Start Event
INTERRUPTING_CONDITIONAL_START_EVENT Interrupting Conditional Start Event
INTERRUPTING_ERROR_START_EVENT Interrupting Error Start Event
INTERRUPTING_ESCALATION_START_EVENT Interrupting Escalation Start Event
INTERRUPTING_MESSAGE_START_EVENT Interrupting Message Start Event
INTERRUPTING_MULTIPLE_START_EVENT Interrupting Multiple Start Event
INTERRUPTING_PARALLEL_MULTIPLE_START_EVENT Interrupting Parallel Multiple Start Event
INTERRUPTING_SIGNAL_START_EVENT Interrupting Signal Start Event
INTERRUPTING_TIMER_START_EVENT Interrupting Timer Start Event
NON_INTERRUPTING_CONDITIONAL_START_EVENT Non-Interrupting Conditional Start Event
NON_INTERRUPTING_ESCALATION_START_EVENT Non-Interrupting Escalation Start Event
NON_INTERRUPTING_MESSAGE_START_EVENT Non-Interrupting Message Start Event
NON_INTERRUPTING_MULTIPLE_START_EVENT Non-Interrupting Multiple Start Event
NON_INTERRUPTING_PARALLEL_MULTIPLE_START_EVENT Non-Interrupting Parallel Multiple Start Event
NON_INTERRUPTING_SIGNALSTARTEVENT Non-Interrupting Signal Start Event
NON_INTERRUPTING_TIMER_START_EVENT Non-Interrupting Timer Start Event
START_EVENT Start Event
`,
    },
    {
      category: NodeTypeGroup.BPMN_EVENT,
      first: 73401,
      icons: `
BOUNDARY_CATCH_CANCEL_INTERMEDIATE_EVENT Boundary Catch Cancel Intermediate Event
BOUNDARY_CATCH_COMPENSATION_INTERMEDIATE_EVENT Boundary Catch Compensation Intermediate Event
BOUNDARY_CATCH_ERROR_INTERMEDIATE_EVENT Boundary Catch Error Intermediate Event
CATCH_ESCALATION_INTERMEDIATE_EVENT Catch Escalation Intermediate Event
CATCH_LINK_INTERMEDIATE_EVENT Catch Link Intermediate Event
CATCH_MESSAGE_INTERMEDIATE_EVENT Catch Message Intermediate Event
CATCH_MULTIPLE_INTERMEDIATE_EVENT Catch Multiple Intermediate Event
CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT Catch Parallel Multiple Intermediate Event
CATCH_SIGNAL_INTERMEDIATE_EVENT Catch Signal Intermediate Event
CONDITIONAL_INTERMEDIATE_EVENT Conditional Intermediate Event
INTERRUPTING_BOUNDARY_CATCH_ESCALATION_INTERMEDIATE_EVENT Interrupting Boundary Catch Escalation Intermediate Event
INTERRUPTING_BOUNDARY_CATCH_MESSAGE_INTERMEDIATE_EVENT Interrupting Boundary Catch Message Intermediate Event
INTERRUPTING_BOUNDARY_CATCH_MULTIPLE_INTERMEDIATE_EVENT Interrupting Boundary Catch Multiple Intermediate Event
INTERRUPTING_BOUNDARY_CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT Interrupting Boundary Catch Parallel Multiple Intermediate Event
INTERRUPTING_BOUNDARY_CATCH_SIGNAL_INTERMEDIATE_EVENT Interrupting Boundary Catch Signal Intermediate Event
INTERRUPTING_BOUNDARY_CONDITIONAL_INTERMEDIATE_EVENT Interrupting Boundary Conditional Intermediate Event
INTERRUPTING_BOUNDARY_THROW_SIGNAL_INTERMEDIATE_EVENT Interrupting Boundary Throw Signal Intermediate Event
INTERRUPTING_BOUNDARY_TIMER_INTERMEDIATE_EVENT Interrupting Boundary Timer Intermediate Event
INTERRUPTING_NONE_INTERMEDIATE_EVENT Interrupting None Intermediate Event
NON_INTERRUPTING_BOUNDARY_CATCH_ESCALATION_INTERMEDIATE_EVENT Non-Interrupting Boundary Catch Escalation Intermediate Event
NON_INTERRUPTING_BOUNDARY_CATCH_MESSAGE_INTERMEDIATE_EVENT Non-Interrupting Boundary Catch Message Intermediate Event
NON_INTERRUPTING_BOUNDARY_CATCH_MULTIPLE_INTERMEDIATE_EVENT Non-Interrupting Boundary Catch Multiple Intermediate Event
NON_INTERRUPTING_BOUNDARY_CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT Non-Interrupting Boundary Catch Parallel Multiple Intermediate Event
NON_INTERRUPTING_BOUNDARY_CATCH_SIGNAL_INTERMEDIATE_EVENT Non-Interrupting Boundary Catch Signal Intermediate Event
NON_INTERRUPTING_BOUNDARY_CONDITIONAL_INTERMEDIATE_EVENT Non-Interrupting Boundary Conditional Intermediate Event
NON_INTERRUPTING_BOUNDARY_TIMER_INTERMEDIATE_EVENT Non-Interrupting Boundary Timer Intermediate Event
THROW_COMPENSATION_INTERMEDIATE_EVENT Throw Compensation Intermediate Event
THROW_ESCALATION_INTERMEDIATE_EVENT Throw Escalation Intermediate Event
THROW_LINK_INTERMEDIATE_EVENT Throw Link Intermediate Event
THROW_MESSAGE_INTERMEDIATE_EVENT Throw Message Intermediate Event
THROW_MULTIPLE_INTERMEDIATE_EVENT Throw Multiple Intermediate Event
TIMER_INTERMEDIATE_EVENT Timer Intermediate Event
`,
    },
    {
      category: NodeTypeGroup.BPMN_EVENT,
      first: 73501,
      icons: `
CANCEL_END_EVENT Cancel End Event
COMPENSATION_END_EVENT Compensation End Event
ERROR_END_EVENT Error End Event
ESCALATION_END_EVENT Escalation End Event
MESSAGE_END_EVENT Message End Event
MULTIPLE_END_EVENT Multiple End Event
NONE_END_EVENT None End Event
SIGNAL_END_EVENT Signal End Event
TERMINATE_END_EVENT Terminate End Event
`,
    },
  ],
}
