/*
 * Holds the Cisco-style drawings as pure data, in the same layered text notation as the BPMN
 * artwork but coloured through named palette entries. Reusable bodies such as the slab, tower,
 * cabinet and puck are defined once in parts, and the icons strings add a glyph, a label or a
 * badge to them. Other icons skip the bodies and tint an mdi glyph directly. No set declares a
 * size here, and some shapes reach outside the positive range, such as the aerial going above y =
 * 0, so coordinates can't be assumed to start at zero. Moving a body's front face means
 * repositioning everything placed on it.
 */
import type { Artwork } from '../artwork.ts'

/**
 * Numbers on a body come from its front face. The slab's face spans 1 to 68 and 17 to 61, so its
 * centre is 34.5, 39: a 38.4 glyph starts at 15.3, 19.8, and a label of size 17.92 gets y = 39 +
 * 8.96 = 47.96, half its size below centre. Shrinking a label thus means recomputing y too. Badge
 * glyphs are 1.4 times the dot radius: radius 14 at 70, 66 gives 19.6 at 60.2, 56.2. Back and mid
 * layers of one glyph share the same placement and must move together. Stacks list the rearmost
 * body first. Labels contain no spaces, since spaces separate fields.
 */
export const cisco: Artwork = {
  form: 'fitted',
  grid: 80,
  rim: 2,
  font: 'ibm-plex-sans-condensed/files/ibm-plex-sans-condensed-latin-600-normal',
  palette: {
    deep: '#335A70',
    mid: '#5B89A2',
    light: '#A9C8D7',
    pale: '#E3EEF3',
    white: '#FFFFFF',
  },
  parts: `
puck mid area:M1 16V49A39 15 0 0 0 79 49V16Z | light dot: 40 16 39 15
router part:puck | deep area:M47.99 17.82L56.48 21.09L59.62 19.88L61.21 24.16L50.08 23.55L53.22 22.34L44.74 19.07ZM32.01 14.18L23.52 10.91L20.38 12.12L18.79 7.84L29.92 8.45L26.78 9.66L35.26 12.93ZM16.45 23.81L24.94 20.54L21.79 19.33L32.93 18.72L31.34 23L28.19 21.79L19.71 25.06ZM63.55 8.19L55.06 11.46L58.21 12.67L47.07 13.28L48.66 9L51.81 10.21L60.29 6.94Z
slab mid area:M1 17H68V61H1Z | light area:M1 17L12 2H79L68 17Z | deep area:M68 17L79 2V46L68 61Z
switch part:slab | deep area:M32.41 6.9L61.41 6.9L59.59 9.38L71.07 6L64.54 2.63L62.73 5.1L33.73 5.1ZM48.59 12.1L19.59 12.1L21.41 9.63L9.93 13L16.46 16.38L18.27 13.9L47.27 13.9Z
hub part:slab | deep area:M13.69 10.6L54.69 10.6L52.48 13.63L66.5 9.5L58.53 5.38L56.31 8.4L15.31 8.4Z
layer3 part:slab | deep area:M46.52 10.15L61.52 10.15L60.35 11.75L68 9.5L63.65 7.25L62.48 8.85L47.48 8.85ZM46.08 8.68L56.99 6.58L57.23 8.04L63.27 4.76L56.57 3.93L56.8 5.39L45.89 7.49ZM42.77 7.5L44.01 5.8L47.21 5.8L44.91 2.8L38.21 5.8L41.41 5.8L40.17 7.5ZM37.05 7.49L29.22 5.39L31.6 3.93L23.68 4.76L24.91 8.04L27.29 6.58L35.12 8.68ZM33.48 8.85L18.48 8.85L19.65 7.25L12 9.5L16.35 11.75L17.52 10.15L32.52 10.15ZM33.92 10.32L23.01 12.42L22.77 10.96L16.73 14.24L23.43 15.07L23.2 13.61L34.11 11.51ZM37.23 11.5L35.99 13.2L32.79 13.2L35.09 16.2L41.79 13.2L38.59 13.2L39.83 11.5ZM42.95 11.51L50.78 13.61L48.4 15.07L56.32 14.24L55.09 10.96L52.71 12.42L44.88 10.32Z
tower mid area:M1 12H43V78H1Z | light area:M1 12L12 2H54L43 12Z | deep area:M43 12L54 2V68L43 78Z | light edge:2 M7 19H37M7 25H37 | light dot: 35 31 1.8
cabinet mid area:M1 12H53V78H1Z | light area:M1 12L12 2H64L53 12Z | deep area:M53 12L64 2V68L53 78Z | light edge:2.4 M8 18V32M14.4 18V32M20.8 18V32M27.2 18V32M33.6 18V32M40 18V32M46.4 18V32 | light edge:2 M7 62H47M7 67H47M7 72H47
card light area:M10 2H70L79 22H1Z | deep area:M20 7H33L32 14H18ZM47 7H60L62 14H48Z | mid area:M1 22H79V56H1Z | deep area:M1 22H7V56H1ZM73 22H79V56H73Z
wall mid area:M1 12H61V58H1Z | light area:M1 12L10 2H70L61 12Z | deep area:M61 12L70 2V48L61 58Z | light edge:1.8 M1 23.5H61M1 35H61M1 46.5H61M21 12V23.5M41 12V23.5M11 23.5V35M31 23.5V35M51 23.5V35M21 35V46.5M41 35V46.5M11 46.5V58M31 46.5V58M51 46.5V58
drum mid area:M1 12V60A28 11 0 0 0 57 60V12Z | light dot: 29 12 28 11
ap mid area:M1 36H63V56H1Z | light area:M1 36L10 26H72L63 36Z | deep area:M63 36L72 26V46L63 56Z | deep line:3 M14 30V10M58 30V10 | light dot: 10 46 2 | light dot: 17 46 2
aerial deep line:3 M68 14V-6 | mid line:2.4 M61 -1A10 10 0 0 1 61 -13M75 -1A10 10 0 0 0 75 -13 | deep dot: 68 -7 3
chip deep edge:4 M18 2V10M31 2V10M44 2V10M18 52V60M31 52V60M44 52V60M1 18H9M1 31H9M1 44H9M53 18H61M53 31H61M53 44H61 | mid area:M8 8H54V54H8Z | light edge:2 M12 12H50V50H12Z
ring mid ring:9 36 36 30 | light dot: 36 6 6.4 | light dot: 36 66 6.4 | light dot: 6 36 6.4 | light dot: 66 36 6.4 | deep ring:2.4 36 6 6.4 | deep ring:2.4 36 66 6.4 | deep ring:2.4 6 36 6.4 | deep ring:2.4 66 36 6.4
screen mid area:M3 2H69A2 2 0 0 1 71 4V48A2 2 0 0 1 69 50H3A2 2 0 0 1 1 48V4A2 2 0 0 1 3 2Z | pale area:M6 7H66V45H6Z | deep area:M29 50H43L46 59H26Z | deep area:M20 58H52V62H20Z
laptop mid area:M12 2H64A2 2 0 0 1 66 4V42H10V4A2 2 0 0 1 12 2Z | pale area:M15 7H61V38H15Z | deep area:M1 42H75L71 50H5Z
mux mid area:M1 1L53 13V49L1 61Z | deep area:M53 13L60 10V46L53 49Z
`,
  sets: {
    CISCO_BUILDING: {
      icons: `
CISCO_BRANCH_OFFICE back light mdi:office-building 0 0 96 | mid mdi:office-building 0 0 96
CISCO_END_OFFICE back light mdi:domain 0 0 84 | mid mdi:domain 0 0 84 | clear deep dot: 70 66 14 | white mdi:phone 60.2 56.2 19.6
CISCO_GENERIC_BUILDING back light mdi:city 0 0 88 | mid mdi:city 0 0 88
CISCO_GOVERNMENT_BUILDING back light mdi:town-hall 0 0 88 | mid mdi:town-hall 0 0 88
CISCO_MDU back light mdi:home-city 0 0 88 | mid mdi:home-city 0 0 88
CISCO_SMALL_BUSINESS back light mdi:storefront 0 0 84 | mid mdi:storefront 0 0 84
CISCO_TELECOMMUTER_HOUSE_PC mid mdi:home 0 -4 88 | mid area:M36 47H52V69.4H36Z | white mdi:monitor 28 28 32
CISCO_TELECOMMUTER_HOUSE mid mdi:home 0 -4 88 | light area:M36.6 47.3H51.4V69.35H36.6Z
CISCO_UNIVERSAL_GATEWAY part:slab | white mdi:swap-horizontal-bold 4.79 25 28 | white text:UG 48.04 46.84 15.68
CISCO_UNIVERSITY back light mdi:school 0 0 88 | mid mdi:school 0 0 88
`,
    },
    CISCO_COMPUTERS_AND_PERIPHERALS: {
      icons: `
IBM_MAINFRAME part:cabinet | deep area:M1 36H53V58H1Z | light dot: 15 47 8.4 | light dot: 39 47 8.4 | deep dot: 15 47 3 | deep dot: 39 47 3
IBM_MINI_AS400 part:cabinet | deep area:M1 36H53V58H1Z | white text:AS400 27 52.54 11.08
IBM_TOWER part:tower | white text:IBM 22 60.48 12.96
LAPTOP part:laptop
MACINTOSH back light mdi:desktop-classic 0 0 64 | mid mdi:desktop-classic 0 0 64
MICROPHONE back light mdi:microphone 0 0 64 | mid mdi:microphone 0 0 64
PC_ROUTERCARD part:card | white mdi:router 26 25 28
PC_SOFTWARE back light mdi:package-variant-closed 0 0 68 | mid mdi:package-variant-closed 0 0 68 | clear deep dot: 56 54 13 | white mdi:disc 46.9 44.9 18.2
PC back light mdi:desktop-tower-monitor 0 0 80 | mid mdi:desktop-tower-monitor 0 0 80
PRINTER back light mdi:printer 0 0 64 | mid mdi:printer 0 0 64
SCANNER back light mdi:scanner 0 0 70 | mid mdi:scanner 0 0 70
SPEAKER back light mdi:speaker 0 0 64 | mid mdi:speaker 0 0 64
SUN_WORKSTATION part:screen | deep mdi:weather-sunny 20 10 32
SUPERCOMPUTER part:cabinet | deep area:M1 36H53V58H1Z | white mdi:lightning-bolt 15 35 24
TABLET back light mdi:tablet 0 0 64 | mid mdi:tablet 0 0 64
TERMINAL part:screen | deep mdi:console-line 20 10 32
UPC mid mdi:barcode 0 0 72
VIDEO_CAMERA back light mdi:video-vintage 0 0 72 | mid mdi:video-vintage 0 0 72
WEB_BROWSER part:screen | deep mdi:web 20 10 32
WORKSTATION part:screen | mid edge:3 M13 16H40M13 24H54M13 32H34
`,
    },
    CISCO_CONTROLLERS_AND_MODULES: {
      icons: `
CISCO_10GE_FCOE part:slab | white text:10GE 34.5 36.22 13.44 | white text:FCoE 34.5 55.22 13.44
CONTENT_SWITCH_MODULE part:card | white mdi:swap-horizontal-bold 7.04 25 28 | white text:CSM 53.54 45.54 13.08
FIREWALL_SERVICE_MODULE_FWSM part:card | white mdi:wall 7.04 25 28 | white text:FWSM 53.54 43.57 9.14
SERVICE_CONTROL part:slab | white mdi:tune-vertical 15.3 19.8 38.4
SERVICE_MODULE part:card | white mdi:cogs 25.6 24.6 28.8
SYSTEM_CONTROLLER part:slab | white mdi:cog 6.34 25 28 | white text:SC 48.04 46.84 15.68
VIRTUAL_SWITCH_CONTROLLER_VSC3000 part:switch | white text:VSC3000 34.5 44.08 10.16
WLAN_CONTROLLER part:slab | white mdi:wifi 3.54 25 28 | white text:WLC 48.04 44.75 11.49
`,
    },
    CISCO_DIRECTORS: {
      icons: `
CONTENT_ENGINE_CACHE_DIRECTOR part:slab | white mdi:cached 15.3 19.8 38.4
DIRECTOR_CLASS_FIBRE_CHANNEL_DIRECTOR part:cabinet | deep area:M1 36H53V58H1Z | white text:FC 27 54 14
DIRECTORY_SERVER part:tower | white mdi:book-open-variant 3.4 35.4 37.2
DISTRIBUTED_DIRECTOR part:slab | white mdi:source-branch 15.3 19.8 38.4
WORKGROUP_DIRECTOR part:slab | white mdi:account-group 15.3 19.8 38.4
`,
    },
    CISCO_HUBS_AND_GATEWAYS: {
      icons: `
CISCO_100BASET_HUB part:hub | white text:100BT 34.5 46.17 14.33
ACCESS_GATEWAY part:slab | white mdi:login 15.3 19.8 38.4
CISCO_HUB part:hub | white text:HUB 34.5 47.96 17.92
GENERIC_GATEWAY part:slab | white mdi:swap-horizontal-bold 15.3 19.8 38.4
HUB part:hub
MAS_GATEWAY part:slab | white text:MAS 34.5 47.96 17.92
SMALL_HUB mid area:M1 17H68V34H1Z | light area:M1 17L12 2H79L68 17Z | deep area:M68 17L79 2V19L68 34Z | deep area:M13.69 10.6L54.69 10.6L52.48 13.63L66.5 9.5L58.53 5.38L56.31 8.4L15.31 8.4Z | light dot: 9 25.5 2 | light dot: 17 25.5 2 | light dot: 25 25.5 2
VPN_GATEWAY part:slab | white mdi:lock 3.54 25 28 | white text:VPN 48.04 44.94 11.88
`,
    },
    CISCO_MODEMS_AND_PHONES: {
      icons: `
CABLE_MODEM part:slab | white mdi:video-input-antenna 15.3 19.8 38.4
CELLULAR_PHONE back light mdi:cellphone-basic 0 0 64 | mid mdi:cellphone-basic 0 0 64
FAX back light mdi:fax 0 0 64 | mid mdi:fax 0 0 64
IP_PHONE back light mdi:deskphone 0 0 64 | mid mdi:deskphone 0 0 64 | clear deep dot: 55 14 12 | white text:IP 55 18 8
MOBILE_ACCESS_IP_PHONE back light mdi:cellphone 0 0 64 | mid mdi:cellphone 0 0 64 | clear deep dot: 52 52 12 | white mdi:wifi 43.6 43.6 16.8
MODEM part:slab | white mdi:sine-wave 15.3 19.8 38.4
PHONE back light mdi:phone-classic 0 0 64 | mid mdi:phone-classic 0 0 64
PHONE_FAX back light mdi:fax 0 0 64 | mid mdi:fax 0 0 64 | clear deep dot: 54 14 12 | white mdi:phone 45.6 5.6 16.8
RF_MODEM part:slab | white text:RF 34.5 47.96 17.92 | part:aerial
`,
    },
    CISCO_PEOPLES: {
      icons: `
ANDROGENOUS_PERSON mid mdi:account 0 0 84
MAC_WOMAN mid mdi:human-female -12 0 84 | back light mdi:desktop-classic 44 28 48 | mid mdi:desktop-classic 44 28 48
MAN_WOMAN mid mdi:human-male-female 0 0 84
PC_MAN mid mdi:human-male -12 0 84 | back light mdi:desktop-tower-monitor 44 26 52 | mid mdi:desktop-tower-monitor 44 26 52
RUNNING_MAN mid mdi:run 0 0 84
SITTING_WOMAN mid mdi:seat-recline-normal 0 0 84
STANDING_MAN mid mdi:human-male 0 0 84
STANDING_WOMAN mid mdi:human-female 0 0 84
`,
    },
    CISCO_ROUTERS: {
      icons: `
CISCO_10700 part:router | white text:10700 40 55 14.99
CISCO_3200_MOBILE_ACCESS_ROUTER part:router | white text:3200 40 55.34 15.68 | part:aerial
ATM_ROUTER part:router | white text:ATM 40 55.34 15.68
ATM_TAG_SWITCH_ROUTER part:router | white mdi:tag 7.04 33.5 28 | white text:ATM 53.54 54.24 13.47
BROADBAND_ROUTER part:router | white mdi:speedometer 25 32.5 30
CONTENT_SERVICE_ROUTER part:router | white mdi:file-document-multiple 25 32.5 30
GIGABIT_SWITCH_ATM_TAG_ROUTER part:router | white mdi:tag 11.19 33.5 28 | white text:Gb 53.54 55.34 15.68
IAD_ROUTER part:router | white text:IAD 40 55.34 15.68
IP_TELEPHONY_ROUTER part:router | white mdi:phone 13.6 33.5 28 | white text:IP 53.54 55.34 15.68
ISCSI_ROUTER part:router | white text:iSCSI 40 55.34 15.68
MOBILE_ACCESS_ROUTER part:router | white mdi:cellphone-wireless 25 32.5 30
NCE_ROUTER part:router | white text:NCE 40 55.34 15.68
NETFLOW_ROUTER part:router | white mdi:chart-timeline-variant 25 32.5 30
OPTICAL_SERVICES_ROUTER part:router | white mdi:white-balance-sunny 25 32.5 30
ROUTER_WITH_SILICON_SWITCH part:router | white mdi:chip 25 32.5 30
ROUTER part:router
ROUTERIN_BUILDING mid mdi:office-building 0 0 104 | clear part:router 25 62 54
ROUTER_FIREWALL part:router | white mdi:wall 25 32.5 30
SERVICE_ROUTER part:router | white mdi:cog 25 32.5 30
SPACE_ROUTER part:router | white mdi:satellite-variant 25 32.5 30
STORAGE_ROUTER part:router | white mdi:database 25 32.5 30
TDM_ROUTER part:router | white text:TDM 40 55.34 15.68
VOICE_ROUTER part:router | white mdi:phone 25 32.5 30
WAVELENGTH_ROUTER part:router | white mdi:sine-wave 25 32.5 30
WIRELESS_ROUTER part:router | white mdi:wifi 25 32.5 30 | part:aerial
`,
    },
    CISCO_SECURITY: {
      icons: `
CENTRI_FIREWALL part:wall | clear deep dot: 56 50 14 | white mdi:shield 46.2 40.2 19.6
CISCO_FIREWALL part:wall
GATEKEEPER back light mdi:gate 0 0 68 | mid mdi:gate 0 0 68
GUARD back light mdi:shield-account 0 0 64 | mid mdi:shield-account 0 0 64
IOS_FIREWALL part:wall | clear deep area:M8 37H54V53H8Z | white text:IOS 31 49.2 8.4
LOCK back light mdi:lock 0 0 64 | mid mdi:lock 0 0 64
PIX_FIREWALL part:wall | clear deep area:M8 37H54V53H8Z | white text:PIX 31 49.2 8.4
`,
    },
    CISCO_SERVERS: {
      icons: `
CISCO_UNIFIED_PRESENCE_SERVER part:tower | white mdi:account-check 3.4 35.4 37.2
CISCO_COMMUNICATIONS_SERVER part:tower | white mdi:forum 3.4 35.4 37.2
CISCO_FILE_SERVER part:tower | white mdi:file-document 3.4 35.4 37.2
CISCO_FILESERVER part:tower | white mdi:folder 3.4 35.4 37.2
CISCO_HOST part:tower
CISCO_IPTV_SERVER part:tower | white mdi:television-play 3.4 35.4 37.2
CISCO_MOH_SERVER part:tower | white mdi:music 3.4 35.4 37.2
CISCO_MULTI_FABRIC_SERVER_SWITCH part:switch | white mdi:grid 15.3 19.8 38.4
CISCO_SERVER_WITH_ROUTER part:tower | clear part:router 22 44 44
CISCO_SOFTWARE_BASED_SERVER part:tower | white mdi:application-cog 3.4 35.4 37.2
CISCO_STANDARD_HOST part:tower | white mdi:server 5 37 34
CISCO_STORAGE_SERVER part:tower | white mdi:database 3.4 35.4 37.2
CISCO_UNITY_SERVER part:tower | white mdi:email-newsletter 3.4 35.4 37.2
CISCO_WWW_SERVER part:tower | white mdi:web 7.6 30.6 28.8 | white text:WWW 22 71.59 9.17
`,
    },
    CISCO_STORAGE: {
      icons: `
CISCO_FILE_ENGINE part:slab | white mdi:file-cabinet 15.3 19.8 38.4
CISCO_CLOUD mid mdi:cloud 0 -12 80
CISCO_DISKETTE back light mdi:floppy 0 0 64 | mid mdi:floppy 0 0 64
CISCO_FC_STORAGE part:drum | white text:FC 29 52.28 14.56
FCISCO_IBRE_CHANNEL_DISK_SUBSYSTEM part:cabinet | deep area:M1 36H53V58H1Z | white mdi:harddisk 6.85 37 20 | white text:FC 37.1 52.6 11.2
CISCO_FILE_CABINET back light mdi:file-cabinet 0 0 64 | mid mdi:file-cabinet 0 0 64
CISCO_RELATIONAL_DATABASE part:drum | white mdi:table 9.8 26.8 38.4
CISCO_TAPE_ARRAY part:cabinet | deep area:M1 36H53V58H1Z | white mdi:cassette 13 33 28
CISCO_WEB_CLUSTER part:tower 0 0 52 | clear part:tower 20 6 52 | clear part:tower 40 12 52 | clear deep dot: 66 58 13 | white mdi:web 56.4 48.4 19.2
`,
    },
    CISCO_SWITCHES: {
      icons: `
ATM_SWITCH part:switch | white text:ATM 34.5 47.96 17.92
CLASS_4_5_SWITCH part:switch | white text:4/5 34.5 47.96 17.92
CONTENT_SERVICE_SWITCH_1100 part:switch | white text:1100 34.5 47.96 17.92
CONTENT_SWITCH part:switch | white mdi:file-document-multiple 15.3 19.8 38.4
FIBRE_CHANNEL_FABRIC_SWITCH part:switch | white text:FC 34.5 47.96 17.92
INTELLISWITCH_STACK part:slab 0 28 80 | clear part:slab 0 14 80 | clear part:switch 0 0 80
ISDN_SWITCH part:switch | white text:ISDN 34.5 47.85 17.69
LAYER_2_REMOTE_SWITCH part:switch | white text:L2 34.5 47.96 17.92
LAYER_3_SWITCH part:layer3 | white text:L3 34.5 47.96 17.92
MGX_8000_MULTISERVICE_SWITCH part:cabinet | deep area:M1 36H53V58H1Z | white text:8000 27 54 14
MULTILAYER_REMOTE_SWITCH part:layer3 | white mdi:layers-triple 15.3 19.8 38.4
PBX_SWITCH part:switch | white text:PBX 34.5 47.96 17.92
PROGRAMMABLE_SWITCH part:switch | white mdi:code-tags 15.3 19.8 38.4
ROUTE_SWITCH_PROCESSOR part:layer3 | white text:RSP 34.5 47.96 17.92
SERVER_SWITCH part:switch | white mdi:server 15.3 19.8 38.4
SIMULITLAYER_SWITCH part:layer3 | white mdi:layers 15.3 19.8 38.4
VIRTUAL_LAYER_SWITCH part:switch | white mdi:vector-square 15.3 19.8 38.4
VOICE_ATM_SWITCH part:switch | white mdi:phone 3.54 25 28 | white text:ATM 48.04 44.97 11.93
VOICE_SWITCH part:switch | white mdi:phone 15.3 19.8 38.4
WORKGROUP_SWITCH part:switch
`,
    },
    CISCO_WIRELESS: {
      icons: `
ANTENNA mid mdi:antenna 0 0 80
GROUND_TERMINAL back light mdi:satellite-uplink 0 0 68 | mid mdi:satellite-uplink 0 0 68
RADIO_TOWER mid mdi:radio-tower 0 0 84
SATTELITE_DISH mid mdi:satellite-uplink 0 0 68 | clear deep dot: 54 52 12 | white mdi:television 45.6 43.6 16.8
CISCO_SATTELITE mid mdi:satellite-variant 0 0 68
WI_FI_TAG mid mdi:tag 0 0 66 | white mdi:wifi 20 20 30
WIRELESS_BRIDGE part:slab | white mdi:bridge 15.3 19.8 38.4 | part:aerial
WIRELESS_LOCATION_APPLIANCE part:slab | white mdi:map-marker-radius 15.3 19.8 38.4
WIRELESS_TRANSPORT part:slab | white mdi:truck 15.3 19.8 38.4 | part:aerial
WIRELESS mid mdi:wifi 0 0 72
`,
    },
    CISCO_OTHER: {
      icons: `
CISCO_15200 part:slab | white text:15200 34.5 46.24 14.48
CISCO_3174_DESKTOP part:slab | white text:3174 34.5 47.96 17.92
CISCO_3X74_FLOOR part:cabinet | deep area:M1 36H53V58H1Z | white text:3x74 27 54 14
CISCO_6700_SERIES part:cabinet | deep area:M1 36H53V58H1Z | white text:6700 27 54 14
CISCO_7500ARS_7513 part:cabinet | deep area:M1 36H53V58H1Z | white text:7513 27 54 14
CISCO_ACCESSPOINT part:ap | mid line:2.6 M27 18A13 13 0 0 1 45 18M31.6 23A6.6 6.6 0 0 1 40.4 23
CISCO_ACE part:slab | white text:ACE 34.5 47.96 17.92
CISCO_ACS part:tower | white mdi:account-key 7.6 30.6 28.8 | white text:ACS 22 72.6 11.2
CISCO_ADM part:slab | white mdi:call-split 3.54 25 28 | white text:ADM 48.04 44.48 10.97
CISCO_ASIC_PROCESSOR part:chip | white text:ASIC 31 36.04 10.08
CISCO_ASR_1000_SERIES part:router | white text:ASR_1000 40 52.41 9.81
CISCO_ATA part:slab | white mdi:phone 3.54 25 28 | white text:ATA 48.04 45.66 13.32
CISCO_ATM_3800 part:switch | white text:3800 34.5 47.96 17.92
CISCO_ATM_FAST_GIGABIT_ETHERSWITCH part:switch | white text:ATM/Gb 34.5 44.81 11.61
CISCO_AVS part:slab | white text:AVS 34.5 47.96 17.92
CISCO_AXP part:card | white text:AXP 40 46.84 15.68
CISCO_BBFW_MEDIA part:wall | clear deep dot: 56 50 14 | white mdi:play 46.2 40.2 19.6
CISCO_BBFW part:wall | clear deep area:M8 37H54V53H8Z | white text:BBFW 31 49.2 8.4
CISCO_BBSM part:slab | white text:BBSM 34.5 46.87 15.74
CISCO_BREAKOUT_BOX part:slab | white ring:2.6 13 39 5.4 | white dot: 13 39 2 | white ring:2.6 27.4 39 5.4 | white dot: 27.4 39 2 | white ring:2.6 41.8 39 5.4 | white dot: 41.8 39 2 | white ring:2.6 56.2 39 5.4 | white dot: 56.2 39 2
CISCO_BRIDGE back light mdi:bridge 0 0 84 | mid mdi:bridge 0 0 84
CISCO_BTS_10200 part:cabinet | deep area:M1 36H53V58H1Z | white text:10200 27 52.69 11.37
CISCO_CALLMANAGER part:tower | white mdi:phone 3.4 35.4 37.2
CISCO_CAR back light mdi:car 0 0 84 | mid mdi:car 0 0 84
CISCO_CARRIER_ROUTING_SYSTEM part:cabinet | deep area:M1 36H53V58H1Z | white text:CRS 27 52.04 10.08
CISCO_CDDI_FDDI part:slab | white mdi:circle-outline 3.54 25 28 | white text:CDDI 48.04 43.87 9.73
CISCO_CDM part:slab | white text:CDM 34.5 47.96 17.92
CISCO_1000 part:router | white text:1000 40 55.34 15.68
CISCO_ASA_5500 part:slab | white mdi:shield 3.54 25 28 | white text:ASA 48.04 45.14 12.28
CISCO_CA part:tower | white mdi:certificate 7.6 30.6 28.8 | white text:CA 22 72.6 11.2
CISCO_UNITYEXPRESS part:card | white mdi:voicemail 25.6 24.6 28.8
CISCO_CISCOSECURITY mid mdi:shield-lock 0 0 68
CISCO_CISCOWORKS part:screen | deep mdi:cogs 20 10 32
CISCO_CONTACT_CENTER back light mdi:face-agent 0 0 68 | mid mdi:face-agent 0 0 68
CISCO_CONTENT_TRANSFORMATION_ENGINE_CTE part:slab | white mdi:autorenew 3.54 25 28 | white text:CTE 48.04 45.55 13.1
CISCO_CS_MARS part:slab | white text:MARS 34.5 46.85 15.7
CISCO_CSM_S part:card | white text:CSM-S 40 46.84 15.68
CISCO_CSU_DSU part:slab | white text:CSU/DSU 34.5 44 10
CISCO_CUBE back light mdi:cube-outline 0 0 70 | mid mdi:cube-outline 0 0 70
CISCO_DETECTOR part:slab | white mdi:magnify-scan 15.3 19.8 38.4
CISCO_DOT_DOT mid line:5 M12 24H68 | deep dot: 12 24 11 | deep dot: 68 24 11 | light dot: 12 24 5 | light dot: 68 24 5
CISCO_DPT part:ring | deep text:DPT 36 42 14
CISCO_DSLAM part:cabinet | deep area:M1 36H53V58H1Z | white text:DSLAM 27 52.13 10.25
CISCO_DUAL_MODE_AP part:ap | mid line:2.6 M27 18A13 13 0 0 1 45 18M31.6 23A6.6 6.6 0 0 1 40.4 23 | white text:a/b 34 52 12
CISCO_DWDM_FILTER part:mux | white line:3 M10 31C15 20 20 20 25 31C30 42 35 42 40 31
CISCO_FDDI_RING part:ring | deep text:FDDI 36 41 11
CISCO_FRONT_END_PROCESSOR part:cabinet | deep area:M1 36H53V58H1Z | white text:FEP 27 54 14
CISCO_GENERAL_APPLICANCE part:slab
CISCO_GENERIC_PROCESSOR part:chip
CISCO_GENERIC_SOFTSWITCH mid mdi:cloud 0 -14 80 | white mdi:swap-horizontal-bold 22 10 36
CISCO_H_323 part:slab | white text:H.323 34.5 46.68 15.36
CISCO_HANDHELD back light mdi:cellphone-text 0 0 72 | mid mdi:cellphone-text 0 0 72
CISCO_HOOTPHONE back light mdi:deskphone 0 0 64 | mid mdi:deskphone 0 0 64 | clear deep dot: 55 14 12 | white mdi:bullhorn 46.6 5.6 16.8
CISCO_HP_MINI part:cabinet | deep area:M1 36H53V58H1Z | white text:HP 27 54 14
CISCO_ICM part:tower | white mdi:headset 7.6 30.6 28.8 | white text:ICM 22 72.6 11.2
CISCO_ICS part:cabinet | deep area:M1 36H53V58H1Z | white text:ICS 27 54 14
CISCO_INTERNET_STREAMER part:tower | white mdi:play-network 3.4 35.4 37.2
CISCO_IOS_SLB part:slab | white mdi:scale-balance 3.54 25 28 | white text:SLB 48.04 45.67 13.33
CISCO_IP_COMMUNICATOR part:screen | deep mdi:phone-voip 20 10 32
CISCO_IP_DSL part:slab | white text:IP_DSL 34.5 45.92 13.83
CISCO_IP mid dot: 34 34 33 | white text:IP 34 45 22
CISCO_IPTC part:slab | white text:IPTC 34.5 47.96 17.92
CISCO_IPTV_CONTENT_MANAGER back light mdi:television-play 0 0 70 | mid mdi:television-play 0 0 70 | clear deep dot: 60 54 12 | white mdi:cog 51.6 45.6 16.8
CISCO_ITP part:router | white text:ITP 40 55.34 15.68
CISCO_JBOD part:cabinet | deep area:M1 36H53V58H1Z | white mdi:harddisk 4 37 20 | white text:JBOD 37 50.7 7.39
CISCO_KEY mid mdi:key-variant 0 0 66
CISCO_KEYS mid mdi:key-chain-variant 0 0 68
CISCO_LAN_TO_LAN back light mdi:lan-connect 0 0 70 | mid mdi:lan-connect 0 0 70
CISCO_LIGHTWEIGHT_AP part:ap | mid line:2.6 M27 18A13 13 0 0 1 45 18M31.6 23A6.6 6.6 0 0 1 40.4 23 | white mdi:feather 25 37 18
CISCO_LOCALDIRECTOR part:slab | white mdi:call-split 6.67 25 28 | white text:LD 48.04 46.84 15.68
CISCO_LONGREACH_CPE part:slab | white text:LRE 34.5 47.96 17.92
CISCO_MAU part:ring | deep text:MAU 36 42 14
CISCO_MCU part:slab | white mdi:account-multiple 3.54 25 28 | white text:MCU 48.04 44.56 11.11
CISCO_ME_1100 part:switch | white text:ME_1100 34.5 44.35 10.7
CISCO_MEDIATOR part:slab | white mdi:handshake 15.3 19.8 38.4
CISCO_MEETINGPLACE back light mdi:account-group 0 0 76 | mid mdi:account-group 0 0 76
CISCO_MESH_AP part:ap | mid line:2.6 M27 18A13 13 0 0 1 45 18M31.6 23A6.6 6.6 0 0 1 40.4 23 | white mdi:graph 25 37 18
CISCO_METRO_1500 part:slab | white mdi:sine-wave 3.54 25 28 | white text:1500 48.04 44 9.99
CISCO_MICROWEBSERVER part:slab | white mdi:web 15.3 19.8 38.4
CISCO_MINI_VAX part:cabinet | deep area:M1 36H53V58H1Z | white text:VAX 27 54 14
CISCO_MOBILE_STREAMER back light mdi:cellphone 0 0 64 | mid mdi:cellphone 0 0 64 | clear deep dot: 52 52 12 | white mdi:play 43.6 43.6 16.8
CISCO_MSE part:slab | white mdi:map-marker 3.54 25 28 | white text:MSE 48.04 44.91 11.81
CISCO_MULITSWITCH_DEVICE part:slab 0 18 80 | clear part:switch 0 0 80
CISCO_MUX part:mux | white text:MUX 27 37 13
CISCO_MXE part:slab | white mdi:play 3.54 25 28 | white text:MXE 48.04 44.75 11.5
CISCO_NAC_APPLIANCE part:slab | white mdi:account-lock 3.54 25 28 | white text:NAC 48.04 44.93 11.86
CISCO_NCE part:card | white text:NCE 40 46.84 15.68
CISCO_NETRANGER part:slab | white mdi:binoculars 15.3 19.8 38.4
CISCO_NETSONAR part:slab | white mdi:radar 15.3 19.8 38.4
CISCO_NETWORK_MANAGEMENT part:screen | deep mdi:lan 20 10 32
CISCO_NEXUS_1000 part:switch | white text:N1000 34.5 45.95 13.91
CISCO_NEXUS_2000 part:slab | white text:N2000 34.5 45.95 13.91
CISCO_NEXUS_5000 part:switch | white text:N5000 34.5 45.95 13.91
CISCO_NEXUS_7000 part:cabinet | deep area:M1 36H53V58H1Z | white text:N7000 27 52.46 10.93
CISCO_OCTEL part:tower | white mdi:voicemail 7.6 30.6 28.8 | white text:Octel 22 72.37 10.74
CISCO_ONS15500 part:cabinet | deep area:M1 36H53V58H1Z | white text:15500 27 52.69 11.37
CISCO_OPTICAL_AMPLIFIER deep line:4 M2 32H78 | mid area:M20 2L64 32L20 62Z | white mdi:white-balance-sunny 22 20 24
CISCO_OPTICAL_TRANSPORT part:slab | white mdi:white-balance-sunny 15.3 19.8 38.4
CISCO_PAD_X_28 part:slab | white text:X.28 34.5 47.96 17.92
CISCO_PAD part:slab | white text:PAD 34.5 47.96 17.92
CISCO_PAGE_ICON back light mdi:file-document 0 0 64 | mid mdi:file-document 0 0 64
CISCO_PBX part:cabinet | deep area:M1 36H53V58H1Z | white text:PBX 27 54 14
CISCO_PC_ADAPTER_CARD back light mdi:expansion-card 0 0 72 | mid mdi:expansion-card 0 0 72
CISCO_PC_VIDEO part:screen | deep mdi:account 22 11 28 | clear deep dot: 36 3 4.6
CISCO_PDA back light mdi:tablet-android 0 0 64 | mid mdi:tablet-android 0 0 64 | clear deep line:4 M58 8L44 56
CISCO_PMC part:cabinet | deep area:M1 36H53V58H1Z | white text:PMC 27 54 14
CISCO_PROTOCOL_TRANSLATOR part:slab | white mdi:translate 15.3 19.8 38.4
CISCO_PXF part:chip | white text:PXF 31 37.16 12.32
CISCO_RATEMUX part:mux | white mdi:speedometer 12 16 30
CISCO_REPEATER mid area:M1 12H61V52H1Z | light area:M1 12L10 2H70L61 12Z | deep area:M61 12L70 2V42L61 52Z | white mdi:fast-forward 13 14 36
CISCO_RPSRPS part:slab | white mdi:power-plug 3.54 25 28 | white text:RPS 48.04 45.25 12.5
CISCO_SAFEHARBOR_ICON back light mdi:lighthouse 0 0 84 | mid mdi:lighthouse 0 0 84
CISCO_SERVICES back light mdi:cogs 0 0 70 | mid mdi:cogs 0 0 70
CISCO_SET_TOP_BOX mid area:M1 17H68V35H1Z | light area:M1 17L12 2H79L68 17Z | deep area:M68 17L79 2V20L68 35Z | white edge:3 M7 26H30 | white dot: 52 26 3 | white dot: 60 26 3
CISCO_SIP_PROXY_WERVER part:tower | white text:SIP 22 61.37 14.73
CISCO_SOFTPHONE part:laptop | deep mdi:phone 26 10.5 24
CISCO_SOFTSWITCH_PGW_MGC part:slab | white mdi:swap-horizontal-bold 3.54 25 28 | white text:PGW 48.04 44.2 10.41
CISCO_SSC part:slab | white text:SSC 34.5 47.96 17.92
CISCO_SSL_TERMINATOR part:slab | white mdi:lock 3.54 25 28 | white text:SSL 48.04 45.94 13.87
CISCO_STB part:slab | white mdi:television 3.54 25 28 | white text:STB 48.04 45.5 13.01
CISCO_STP part:slab | white text:STP 34.5 47.96 17.92
CISCO_STREAMER part:slab | white mdi:play 15.3 19.8 38.4
CISCO_SVX part:slab | white text:SVX 34.5 47.96 17.92
CISCO_TELECOMMUTER_ICON back light mdi:laptop-account 0 0 76 | mid mdi:laptop-account 0 0 76
CISCO_TOKEN mid ring:5 10 24 8 | mid area:M26 6H70A10 10 0 0 1 80 16V32A10 10 0 0 1 70 42H26C20 42 16 32 16 24C16 16 20 6 26 6Z | pale area:M30 14H72V34H30Z | deep text:159_759 51 27.8 7.6
CISCO_TP_MCU part:screen | deep mdi:account-multiple 20 10 32
CISCO_TRANSPATH part:slab | white mdi:transit-connection-variant 15.3 19.8 38.4
CISCO_TRUCK back light mdi:truck 0 0 88 | mid mdi:truck 0 0 88
CISCO_TURRET back light mdi:deskphone 0 0 64 | mid mdi:deskphone 0 0 64 | clear deep dot: 55 14 12 | white mdi:chart-line 46.6 5.6 16.8
CISCO_TV back light mdi:television-classic 0 0 68 | mid mdi:television-classic 0 0 68
CISCO_UBR910 part:slab | white text:uBR910 34.5 44.83 11.65
CISCO_UMG_SERIES part:slab | white text:UMG 34.5 47.96 17.92
CISCO_UPS part:tower | white mdi:battery-charging 5 37 34
CISCO_VAULT back light mdi:safe 0 0 68 | mid mdi:safe 0 0 68
CISCO_VIP part:card | white text:VIP 40 46.84 15.68
CISCO_VOICE_COMMSERVER part:tower | white mdi:phone-voip 3.4 35.4 37.2
CISCO_VPN_CONCENTRATOR part:slab | white mdi:call-merge 3.54 25 28 | white text:VPN 48.04 44.94 11.88
CISCO_VSD part:slab | white text:VSD 34.5 47.96 17.92
CISCO_VSS part:slab 0 18 80 | clear part:switch 0 0 80 | white text:VSS 34.5 47.96 17.92
CISCO_WAE part:slab | white mdi:speedometer 3.54 25 28 | white text:WAE 48.04 44.44 10.88
CISCO_WISM part:card | white mdi:wifi 7.04 25 28 | white text:WiSM 53.54 44.09 10.17
`,
    },
  },
}
