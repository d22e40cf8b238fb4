/*
 * Holds the BPMN drawings as pure data: one exported object with a small text notation inside
 * template strings, and no logic of its own. The parts string defines named shapes, one per line,
 * as layers separated by bars. The icons strings in the sets then build each icon from those names
 * plus a few inline shapes. Parts come in two kinds: frames drawn in the coordinates of the icon
 * itself, such as the task outline on 100 by 80, and symbols drawn on the 20-unit grid and placed
 * with three numbers. Renaming or reshaping a part therefore affects every icon line that refers
 * to it.
 */
import type { Artwork } from '../artwork.ts'

/**
 * Symbol placements read as x, y and size, chosen so the symbol centres on its frame: 9.5 + 21/2,
 * 10.5 + 19/2 and 11.5 + 17/2 all give 20, the middle of a 40-unit event. Signal sits about one
 * unit higher because a triangle's centroid lies below its box middle. Dashed rings list width,
 * dash and gap, tuned to the radius: 2π × 18.5 is about 116.2, and 4.84 + 2.9 = 7.74 fits 15
 * times, so a new radius needs new dashes. Paper fills precede outlines, and edge precedes bound
 * so the disc covers the line. The data store overrides its set's size with 60,50.
 */
export const bpmn: Artwork = {
  form: 'sized',
  grid: 20,
  colour: '#37474F',
  palette: {
    paper: '#FFFFFF',
    side: '#90A4AE',
  },
  parts: `
message paper area:M2 4.5H18V15.5H2Z | line:1.3 M2 4.5H18V15.5H2ZM2 4.5L10 11L18 4.5
message-full area:M1.4 3.8H18.6L10 10.4ZM1.4 5.9V16.2H18.6V5.9L10 12.4Z
timer ring:1.3 10 10 8.2 | line:1.2 M10 3.4V4.6M10 15.4V16.6M3.4 10H4.6M15.4 10H16.6M10 5.6V10L13 11.6
error paper area:M3 17L7 4L12 10.5L17 3L13 16L8 9.6Z | line:1.3 M3 17L7 4L12 10.5L17 3L13 16L8 9.6Z
error-full area:M2.6 18L7 3L12 10L17.6 2L13 17L8 10.2Z
escalation line:1.3 M10 2.6L15.6 17L10 11.8L4.4 17Z
escalation-full area:M10 1.8L16.2 18L10 12.4L3.8 18Z
cancel line:1.3 M5.2 3L10 7.8L14.8 3L17 5.2L12.2 10L17 14.8L14.8 17L10 12.2L5.2 17L3 14.8L7.8 10L3 5.2Z
cancel-full line:3.2 M4.6 4.6L15.4 15.4M15.4 4.6L4.6 15.4
compensation line:1.3 M9.2 4.6V15.4L2 10ZM17 4.6V15.4L9.8 10Z
compensation-full area:M9.6 3.8V16.2L1.4 10ZM17.8 3.8V16.2L9.6 10Z
conditional line:1.3 M4 2.4H16V17.6H4Z | line:1.2 M6.6 5.8H13.4M6.6 8.6H13.4M6.6 11.4H13.4M6.6 14.2H13.4
link line:1.3 M2.4 7.4H10.6V4L17.6 10L10.6 16V12.6H2.4Z
link-full area:M1.8 6.8H10V2.8L18.4 10L10 17.2V13.2H1.8Z
signal line:1.3 M10 3L17.4 15.8H2.6Z
signal-full area:M10 2L18.4 16.4H1.6Z
multiple line:1.3 M10 2.4L17.6 7.9L14.7 16.8H5.3L2.4 7.9Z
multiple-full area:M10 1.6L18.4 7.6L15.2 17.4H4.8L1.6 7.6Z
parallel line:1.3 M7.6 2.4H12.4V7.6H17.6V12.4H12.4V17.6H7.6V12.4H2.4V7.6H7.6Z
terminate-full dot: 10 10 8.6
user ring:1.3 10 6.2 3.6 | line:1.3 M2.8 17.6C2.8 12.9 6 11.4 10 11.4C14 11.4 17.2 12.9 17.2 17.6Z
manual line:1.25 M3 8.6C3 6.4 4.6 4.8 6.8 4.4L10.6 3.6C12.2 3.3 12.6 5.2 11.2 5.7L9 6.4H16.9C18.6 6.4 18.6 8.9 16.9 8.9H11.4H17.4C19 8.9 19 11.4 17.4 11.4H11.4H16.6C18.2 11.4 18.2 13.8 16.6 13.8H11.4H15.2C16.8 13.8 16.8 16.2 15.2 16.2H7.6C4.8 16.2 3 14.4 3 12Z
service mdi:cog-outline 0 0 14.6 | cut dot: 13.4 13.4 6.6 | mdi:cog-outline 6.8 6.8 13.2
script line:1.3 M6 2.6H17C14.4 5 14.4 7.4 15.6 9.8C16.8 12.4 16.6 15 14 17.4H3C5.6 15 5.6 12.6 4.4 10C3.2 7.4 3.4 5 6 2.6Z | line:1.2 M7 6H12.2M7.4 8.8H12.4M8.2 11.4H13.2M8 14.2H13
rule area:M1.8 3.4H18.2V7.6H1.8Z | line:1.3 M2.4 4H17.6V16.4H2.4ZM2.4 12H17.6M7 7.6V16.4
gear mdi:cog-outline
task paper area:M11 1H89A10 10 0 0 1 99 11V69A10 10 0 0 1 89 79H11A10 10 0 0 1 1 69V11A10 10 0 0 1 11 1Z | line:1.5 M11 1H89A10 10 0 0 1 99 11V69A10 10 0 0 1 89 79H11A10 10 0 0 1 1 69V11A10 10 0 0 1 11 1Z
call paper area:M12 2H88A10 10 0 0 1 98 12V68A10 10 0 0 1 88 78H12A10 10 0 0 1 2 68V12A10 10 0 0 1 12 2Z | line:4 M12 2H88A10 10 0 0 1 98 12V68A10 10 0 0 1 88 78H12A10 10 0 0 1 2 68V12A10 10 0 0 1 12 2Z
event-frame paper area:M11 1H89A10 10 0 0 1 99 11V69A10 10 0 0 1 89 79H11A10 10 0 0 1 1 69V11A10 10 0 0 1 11 1Z | line:2,4,3 M11 1H89A10 10 0 0 1 99 11V69A10 10 0 0 1 89 79H11A10 10 0 0 1 1 69V11A10 10 0 0 1 11 1Z
inner line:1.3 M12 4.5H88A7 7 0 0 1 95.5 12V68A7 7 0 0 1 88 75.5H12A7 7 0 0 1 4.5 68V12A7 7 0 0 1 12 4.5Z
plus edge:1.4 M42.5 61H57.5V76H42.5Z | line:1.6 M50 64V73M45.5 68.5H54.5
tilde line:2.2 M61.5 69.7C63.8 65.1 66.4 66.1 68 68.5C69.6 70.9 72.2 71.9 74.5 67.3
start paper dot: 20 20 18.5 | ring:1.5 20 20 18.5
start-dashed paper dot: 20 20 18.5 | ring:1.5,4.84,2.9 20 20 18.5
middle paper dot: 20 20 18.5 | ring:1.3 20 20 18.6 | ring:1.3 20 20 15.4
middle-dashed paper dot: 20 20 18.5 | ring:1.3,4.87,2.92 20 20 18.6 | ring:1.3,4.03,2.42 20 20 15.4
end paper dot: 20 20 17 | ring:3.6 20 20 17.4
edge side edge:1.5 M0 20H40
bound paper dot: 20 20 16.2 | ring:1.3 20 20 16.2 | ring:1.3 20 20 13.2
bound-dashed paper dot: 20 20 16.2 | ring:1.3,4.24,2.55 20 20 16.2 | ring:1.3,3.46,2.07 20 20 13.2
gateway paper area:M25 1.4L48.6 25L25 48.6L1.4 25Z | line:1.5 M25 1.4L48.6 25L25 48.6L1.4 25Z
page paper area:M2 1H29L42 14V55H2Z | line:1.5 M2 1H29L42 14V55H2ZM29 1V14H42
in line:1.3 M6 10.6H13V7L20 13L13 19V15.4H6Z
out area:M5.4 10H12.4V5.6L21 13L12.4 20.4V16H5.4Z
bars edge:2 M17.5 44.5V53M22 44.5V53M26.5 44.5V53
store paper area:M1 8C1 -1.4 59 -1.4 59 8V42C59 51.4 1 51.4 1 42Z | line:1.5 M1 8C1 -1.4 59 -1.4 59 8V42C59 51.4 1 51.4 1 42ZM1 8C1 17.4 59 17.4 59 8M1 13C1 22.4 59 22.4 59 13M1 18C1 27.4 59 27.4 59 18
`,
  sets: {
    BPMN_ACTIVITY: {
      size: [100, 80],
      icons: `
ABSTRACT_TASK part:task
ABSTRACTCALLACTIVITY part:call
ADHOC_SUB_PROCESS part:task | part:plus | part:tilde
BUSINESS_RULE_TASK part:task | part:rule 6 4 24
BUSINESSRULECALLACTIVITY part:call | part:rule 6 4 24
EVENT_SUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5
INTERRUPTING_COMPENSATION_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:compensation 10.5 10.5 18
INTERRUPTING_CONDITIONAL_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:conditional 10.5 10.5 18
INTERRUPTING_ERROR_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:error 10.5 10.5 18
INTERRUPTING_ESCALATION_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:escalation 10.5 10.5 18
INTERRUPTING_MESSAGE_EVENT_SUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:message 10.5 10.5 18
INTERRUPTING_MULTIPLE_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:multiple 10.5 10.5 18
INTERRUPTING_PARALLELMULTIPLE_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:parallel 10.5 10.5 18
INTERRUPTING_SIGNAL_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:signal 10.5 9.6 18
INTERRUPTING_TIMER_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5 19.5 19.5 14.5 | part:timer 10.5 10.5 18
MANUAL_TASK part:task | part:manual 6 4 24
MANUALCALLACTIVITY part:call | part:manual 6 4 24
NON_INTERRUPTING_CONDITIONAL_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:conditional 10.5 10.5 18
NON_INTERRUPTING_ESCALATION_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:escalation 10.5 10.5 18
NON_INTERRUPTING_MESSAGE_EVENT_SUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:message 10.5 10.5 18
NON_INTERRUPTING_MULTIPLE_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:multiple 10.5 10.5 18
NON_INTERRUPTING_PARALLELMULTIPLE_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:parallel 10.5 10.5 18
NON_INTERRUPTING_SIGNAL_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:signal 10.5 9.6 18
NON_INTERRUPTING_TIMER_EVENTSUB_PROCESS part:event-frame | part:plus | ring:1.5,3.8,2.27 19.5 19.5 14.5 | part:timer 10.5 10.5 18
RECEIVE_TASK part:task | part:message 6 4 24
SCRIPT_TASK part:task | part:script 6 4 24
SCRIPTCALLACTIVITY part:call | part:script 6 4 24
SEND_TASK part:task | part:message-full 6 4 24
SERVICE_TASK part:task | part:service 6 4 24
BPMN_SUB_PROCESS part:task | part:plus
TRANSACTION part:task | part:inner | part:plus
USER_TASK part:task | part:user 6 4 24
USERCALLACTIVITY part:call | part:user 6 4 24
`,
    },
    BPMN_DATA: {
      size: [44, 56],
      icons: `
DATA_INPUT_COLLECTION part:page | part:in | part:bars
DATA_INPUT part:page | part:in
DATA_OBJECT_COLLECTION part:page | part:bars
DATA_OBJECT part:page
DATA_OUTPUT_COLLECTION part:page | part:out | part:bars
DATA_OUTPUT part:page | part:out
BPMN_DATA_STORE part:store | size=60,50
`,
    },
    BPMN_GATEWAY: {
      size: [50, 50],
      icons: `
COMPLEX_GATEWAY part:gateway | edge:3.4 M25 13V37M13 25H37M16.8 16.8L33.2 33.2M33.2 16.8L16.8 33.2
EVENT_BASED_GATEWAY_START_PROCESS part:gateway | ring:1.2 25 25 13 | part:multiple 16.5 16 17
EVENT_BASED_GATEWAY part:gateway | ring:1.2 25 25 13.2 | ring:1.2 25 25 10.6 | part:multiple 18 17.6 14
EXCLUSIVE_GATEWAY_WITH_MARKER part:gateway | line:4 M18 18L32 32M32 18L18 32
EXCLUSIVE_GATEWAY_WITHOUT_MARKER part:gateway
INCLUSIVE_GATEWAY part:gateway | ring:3.4 25 25 9.5
PARALLEL_EVENT_BASED_GATEWAY_START_PROCESS part:gateway | ring:1.2 25 25 13 | part:parallel 16.5 16.5 17
PARALLEL_GATEWAY part:gateway | edge:4 M25 13.5V36.5M13.5 25H36.5
`,
    },
    BPMN_EVENT: {
      size: [40, 40],
      icons: `
INTERRUPTING_COMPENSATION_START_EVENT part:start | part:compensation 9.5 9.5 21
INTERRUPTING_CONDITIONAL_START_EVENT part:start | part:conditional 9.5 9.5 21
INTERRUPTING_ERROR_START_EVENT part:start | part:error 9.5 9.5 21
INTERRUPTING_ESCALATION_START_EVENT part:start | part:escalation 9.5 9.5 21
INTERRUPTING_MESSAGE_START_EVENT part:start | part:message 9.5 9.5 21
INTERRUPTING_MULTIPLE_START_EVENT part:start | part:multiple 9.5 9.5 21
INTERRUPTING_PARALLEL_MULTIPLE_START_EVENT part:start | part:parallel 9.5 9.5 21
INTERRUPTING_SIGNAL_START_EVENT part:start | part:signal 9.5 8.5 21
INTERRUPTING_TIMER_START_EVENT part:start | part:timer 9.5 9.5 21
NON_INTERRUPTING_CONDITIONAL_START_EVENT part:start-dashed | part:conditional 9.5 9.5 21
NON_INTERRUPTING_ESCALATION_START_EVENT part:start-dashed | part:escalation 9.5 9.5 21
NON_INTERRUPTING_MESSAGE_START_EVENT part:start-dashed | part:message 9.5 9.5 21
NON_INTERRUPTING_MULTIPLE_START_EVENT part:start-dashed | part:multiple 9.5 9.5 21
NON_INTERRUPTING_PARALLEL_MULTIPLE_START_EVENT part:start-dashed | part:parallel 9.5 9.5 21
NON_INTERRUPTING_SIGNALSTARTEVENT part:start-dashed | part:signal 9.5 8.5 21
NON_INTERRUPTING_TIMER_START_EVENT part:start-dashed | part:timer 9.5 9.5 21
START_EVENT part:start
BOUNDARY_CATCH_CANCEL_INTERMEDIATE_EVENT part:edge | part:bound | part:cancel 11.5 11.5 17
BOUNDARY_CATCH_COMPENSATION_INTERMEDIATE_EVENT part:edge | part:bound | part:compensation 11.5 11.5 17
BOUNDARY_CATCH_ERROR_INTERMEDIATE_EVENT part:edge | part:bound | part:error 11.5 11.5 17
CATCH_ESCALATION_INTERMEDIATE_EVENT part:middle | part:escalation 10.5 10.5 19
CATCH_LINK_INTERMEDIATE_EVENT part:middle | part:link 10.5 10.5 19
CATCH_MESSAGE_INTERMEDIATE_EVENT part:middle | part:message 10.5 10.5 19
CATCH_MULTIPLE_INTERMEDIATE_EVENT part:middle | part:multiple 10.5 10.5 19
CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT part:middle | part:parallel 10.5 10.5 19
CATCH_SIGNAL_INTERMEDIATE_EVENT part:middle | part:signal 10.5 9.5 19
CONDITIONAL_INTERMEDIATE_EVENT part:middle | part:conditional 10.5 10.5 19
INTERRUPTING_BOUNDARY_CATCH_ESCALATION_INTERMEDIATE_EVENT part:edge | part:bound | part:escalation 11.5 11.5 17
INTERRUPTING_BOUNDARY_CATCH_MESSAGE_INTERMEDIATE_EVENT part:edge | part:bound | part:message 11.5 11.5 17
INTERRUPTING_BOUNDARY_CATCH_MULTIPLE_INTERMEDIATE_EVENT part:edge | part:bound | part:multiple 11.5 11.5 17
INTERRUPTING_BOUNDARY_CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT part:edge | part:bound | part:parallel 11.5 11.5 17
INTERRUPTING_BOUNDARY_CATCH_SIGNAL_INTERMEDIATE_EVENT part:edge | part:bound | part:signal 11.5 10.5 17
INTERRUPTING_BOUNDARY_CONDITIONAL_INTERMEDIATE_EVENT part:edge | part:bound | part:conditional 11.5 11.5 17
INTERRUPTING_BOUNDARY_THROW_SIGNAL_INTERMEDIATE_EVENT part:edge | part:bound | part:signal-full 11.5 10.5 17
INTERRUPTING_BOUNDARY_TIMER_INTERMEDIATE_EVENT part:edge | part:bound | part:timer 11.5 11.5 17
INTERRUPTING_NONE_INTERMEDIATE_EVENT part:middle
NON_INTERRUPTING_BOUNDARY_CATCH_ESCALATION_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:escalation 11.5 11.5 17
NON_INTERRUPTING_BOUNDARY_CATCH_MESSAGE_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:message 11.5 11.5 17
NON_INTERRUPTING_BOUNDARY_CATCH_MULTIPLE_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:multiple 11.5 11.5 17
NON_INTERRUPTING_BOUNDARY_CATCH_PARALLEL_MULTIPLE_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:parallel 11.5 11.5 17
NON_INTERRUPTING_BOUNDARY_CATCH_SIGNAL_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:signal 11.5 10.5 17
NON_INTERRUPTING_BOUNDARY_CONDITIONAL_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:conditional 11.5 11.5 17
NON_INTERRUPTING_BOUNDARY_TIMER_INTERMEDIATE_EVENT part:edge | part:bound-dashed | part:timer 11.5 11.5 17
THROW_COMPENSATION_INTERMEDIATE_EVENT part:middle | part:compensation-full 10.5 10.5 19
THROW_ESCALATION_INTERMEDIATE_EVENT part:middle | part:escalation-full 10.5 10.5 19
THROW_LINK_INTERMEDIATE_EVENT part:middle | part:link-full 10.5 10.5 19
THROW_MESSAGE_INTERMEDIATE_EVENT part:middle | part:message-full 10.5 10.5 19
THROW_MULTIPLE_INTERMEDIATE_EVENT part:middle | part:multiple-full 10.5 10.5 19
TIMER_INTERMEDIATE_EVENT part:middle | part:timer 10.5 10.5 19
CANCEL_END_EVENT part:end | part:cancel-full 10.5 10.5 19
COMPENSATION_END_EVENT part:end | part:compensation-full 10.5 10.5 19
ERROR_END_EVENT part:end | part:error-full 10.5 10.5 19
ESCALATION_END_EVENT part:end | part:escalation-full 10.5 10.5 19
MESSAGE_END_EVENT part:end | part:message-full 10.5 10.5 19
MULTIPLE_END_EVENT part:end | part:multiple-full 10.5 10.5 19
NONE_END_EVENT part:end
SIGNAL_END_EVENT part:end | part:signal-full 10.5 9.5 19
TERMINATE_END_EVENT part:end | part:terminate-full 10.5 10.5 19
`,
    },
  },
}
