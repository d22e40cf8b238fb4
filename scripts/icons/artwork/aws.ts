/*
 * Describes the pictures for AWS node types as plain data: nothing is computed here, and the
 * import is a type that is gone at run time. The outer object holds what the sets share, namely
 * the tile form, the grid, the rim and the font, while each set adds the two colours of its ground
 * and a table of icons. A row leads from a node type's member name to the layers that make its
 * picture. Many rows name one published picture, while others stack text or shapes on a shared one
 * and carry a title of their own.
 */
import type { Artwork } from '../artwork.ts'

/**
 * Rows must start at column zero with single spaces and exact ' | ' separators, because readLines
 * trims the table as a whole, not its lines: an indented row would get an empty name, and a name
 * repeated within a table keeps only its last row. AMAZON_EC2_C6A_INSTANCE yields three strings:
 * the blank instance picture, 'text:C6a 24 27.9 7.8' and the title. Set keys and `with` are plain
 * strings, so the compiler won't notice if AWS_INTERNET_0F_THINGS, spelt with a zero, is renamed
 * without the `with` in AWS_IOT. Equal `dark` and `colour`, as in AWS_GENERAL_ICONS, give a flat
 * ground.
 */
export const aws: Artwork = {
  form: 'tile',
  grid: 48,
  rim: 1.5,
  font: 'open-sans/files/open-sans-latin-700-normal',
  sets: {
    AWS_CLOUD_ANALYTICS: {
      dark: '#4D27A8',
      colour: '#A166FF',
      icons: `
ATHENA aws:Arch_Amazon-Athena
CLOUD_SEARCH aws:Arch_Amazon-CloudSearch
SEARCH_DOCUMENT aws:Res_Amazon-CloudSearch_Search-Documents
DATA_EXCHANGE aws:Arch_AWS-Data-Exchange
DATA_EXCHANGE_FOR_APIS aws23:ResourceAWSDataExchangeforAPIs | title=Analytics/Res_Data-Exchange-for-APIs
DATA_PIPELINE aws:Arch_AWS-Data-Pipeline
EMR aws:Arch_Amazon-EMR
EMR_CLUSTER aws:Res_Amazon-EMR_Cluster
EMR_HDFS_CLUSTER aws:Res_Amazon-EMR_HDFS-Cluster
EMR_ENGINE aws:Res_Amazon-EMR_EMR-Engine
FIN_SPACE aws:Arch_Amazon-FinSpace
GLUE aws:Arch_AWS-Glue
GLUE_CRAWLER aws:Res_AWS-Glue_Crawler
GLUE_DATA_CATALOG aws:Res_AWS-Glue_Data-Catalog
GLUE_DATA_BREW aws:Arch_AWS-Glue-DataBrew
GLUE_ELASTIC_VIEWS aws:Arch_AWS-Glue-Elastic-Views
KINESIS aws:Arch_Amazon-Kinesis
KINESIS_DATA_ANALYTICS aws:Arch_Amazon-Kinesis-Data-Analytics
KINESIS_DATA_STREAMS aws:Arch_Amazon-Kinesis-Data-Streams
KINESIS_FIRHOSE aws:Arch_Amazon-Kinesis-Firehose
KINESIS_VIDEO_STREAMS aws:Arch_Amazon-Kinesis-Video-Streams
LAKE_FORMATION aws:Arch_AWS-Lake-Formation
LAKE_FORMATION_DATA_LAKE aws:Res_AWS-Lake-Formation_Data-Lake
MANAGED_STREAMING_FOR_APACHE_KAFKA aws:Arch_Amazon-Managed-Streaming-for-Apache-Kafka
MSK_CONNECT aws23:ResourceAmazonMSKAmazonMSKConnect | title=Analytics/Res_MSK-Connect
OPEN_SEARCH_SERVICE aws23:ArchitectureAmazonOpenSearchService | title=Arch_OpenSearch-Service
QUICK_SIGHT aws:Arch_Amazon-QuickSight
REDSHIFT aws:Arch_Amazon-Redshift
REDSHIFT_DENSE_COMPUTE_NODE aws:Res_Amazon-Redshift_Dense-Compute-Node
REDSHIFT_DENSE_STORAGE_NODE aws:Res_Amazon-Redshift_Dense-Storage-Node
REDSHIFT_ML aws:Res_Amazon-Redshift_ML
REDSHIFT_RA3 aws:Res_Amazon-Redshift_RA3
`,
    },
    AWS_APP_INTEGRATION: {
      dark: '#B0084D',
      colour: '#FF4F8B',
      icons: `
AMAZON_API_GATEWAY aws:Arch_Amazon-API-Gateway
AMAZON_APP_FLOW aws:Arch_Amazon-AppFlow
AMAZON_EVENT_BRIDGE aws:Arch_Amazon-EventBridge
AMAZON_MANAGED_WORKFLOWS_FOR_APACHE_AIRFLOW aws:Arch_Amazon-Managed-Workflows-for-Apache-Airflow
AMAZON_MQ aws:Arch_Amazon-MQ
AMAZON_SIMPLE_NOTIFICATION_SERVICE aws:Arch_Amazon-Simple-Notification-Service
AMAZON_SIMPLE_QUEUE_SERVICE aws:Arch_Amazon-Simple-Queue-Service
API_GATEWAY_ENDPOINT aws:Res_Amazon-API-Gateway_Endpoint
APP_SYNC aws:Arch_AWS-AppSync
CONSOLE_MOBILE_APPLICATION aws:Arch_AWS-Console-Mobile-Application
EVENT_BRIDGE_CUSTOM_EVENT_BUS aws:Res_Amazon-EventBridge_Custom-Event-Bus
EVENT_BRIDGE_DEFAULT_EVENT_BUS aws:Res_Amazon-EventBridge_Default-Event-Bus
EVENT_BRIDGE_EVENT aws:Res_Amazon-EventBridge_Event
EVENT_BRIDGE_RULE aws:Res_Amazon-EventBridge_Rule
EVENT_BRIDGE_SAAS_PARTNER_EVENT aws:Res_Amazon-EventBridge_Saas-Partner-Event
EVENT_BRIDGE_SHEMA aws:Res_Amazon-EventBridge_Schema
EVENT_BRIDGE_SHEMA_REGISTRY aws:Res_Amazon-EventBridge_Schema-Registry
EXPRESS_WORKFLOWS aws:Arch_AWS-Express-Workflows
MQ_BROKER aws:Res_Amazon-MQ_Broker
SIMPLE_NOTIFICATION_SERVICE_EMAIL_NOTIFICATION aws:Res_Amazon-Simple-Notification-Service_Email-Notification
SIMPLE_NOTIFICATION_SERVICE_HTTP_NOTIFICATION aws:Res_Amazon-Simple-Notification-Service_HTTP-Notification
SIMPLE_NOTIFICATION_SERVICE_TOPIC aws:Res_Amazon-Simple-Notification-Service_Topic
SIMPLE_QUEUE_SERVICE_MESSAGE aws:Res_Amazon-Simple-Queue-Service_Message
SIMPLE_QUEUE_SERVICE_QUEUE aws:Res_Amazon-Simple-Queue-Service_Queue
STEP_FUNCTIONS aws:Arch_AWS-Step-Functions
`,
    },
    AWS_BLOCKCHAIN: {
      dark: '#C8511B',
      colour: '#FF9900',
      icons: `
MANAGED_BLOCK_CHAIN aws:Arch_Amazon-Managed-Blockchain
MANAGED_BLOCK_CHAIN_BLOCK_CHAIN aws:Res_Amazon-Managed-Blockchain_Blockchain
QUANTUM_LEDGER_DATABASE aws:Arch_Amazon-Quantum-Ledger-Database
`,
    },
    AWS_BUSINESS_APPLICATIONS: {
      dark: '#BD0816',
      colour: '#FF5252',
      icons: `
ALEXA_FOR_BUSINESS aws:Arch_Alexa-For-Business
AMAZON_CHIME aws:Arch_Amazon-Chime
AMAZON_CHIME_SDK aws:Arch_Amazon-Chime-SDK 0 -1 33 | cut dot: 28.5 28.5 7.6 | carbon:code 21 21 15 | title=Arch_Amazon-Chime-SDK
AMAZON_CHIME_VOICE_CONNECTOR aws:Arch_Amazon-Chime-Voice-Connector
AMAZONO_CONNECT aws:Arch_Amazon-Connect
AMAZON_HONEYCODE aws:Arch_Amazon-Honeycode
AMAZONO_PINPOINT aws:Arch_Amazon-Pinpoint
AMAZONO_PINPOINT_JOURNEY aws:Res_Amazon-Pinpoint_Journey
AMAZON_PINPOINT_APIS aws:Arch_Amazon-Pinpoint-APIs
AMAZON_SIMPLE_EMAILL_SERVICE aws:Arch_Amazon-Simple-Email-Service
AMAZON_SIMPLE_EMAIL_SERVICE_EMAIL aws:Res_Amazon-Simple-Email-Service_Email
AMAZON_WORKDOCS aws:Arch_Amazon-WorkDocs
AMAZON_WORKDOCS_SDK aws:Arch_Amazon-WorkDocs-SDK
AMAZON_WORKMAIL aws:Arch_Amazon-WorkMail
`,
    },
    AWS_CLOUD_FINANCIAL_MNT: {
      dark: '#1B660F',
      colour: '#6CAE3E',
      icons: `
AWS_APPLICATION_COST_PROFILER aws:Arch_AWS-Application-Cost-Profiler
AWS_BILLING_CONDUCTOR aws23:ArchitectureAWSBillingConductor | title=Arch_AWS-Billing-Conductor
AWS_BUDGETS aws:Arch_AWS-Budgets
AWS_COST_AND_USAGE_REPORT aws:Arch_AWS-Cost-and-Usage-Report
AWS_COST_EXPLORER aws:Arch_AWS-Cost-Explorer
RESERVED_INSTANCE_REPORTING aws:Arch_Reserved-Instance-Reporting
SAVINGS_PLANS aws:Arch_Savings-Plans
`,
    },
    AWS_DEVELOPER_TOOLS: {
      dark: '#2E27AD',
      colour: '#527FFF',
      icons: `
AMAZON_CORRETTO aws:Arch_Amazon-Corretto
AWS_CLOUD9 aws:Arch_AWS-Cloud9
AWS_CLOUD_CONTROL_API aws23:ArchitectureAWSCloudControlAPI | title=Arch_AWS-Cloud-Control-API
AWS_CLOUD_SHELL aws:Arch_AWS-CloudShell
AWS_CODE_ARTIFACT aws:Arch_AWS-CodeArtifact
AWS_CODE_BUILD aws:Arch_AWS-CodeBuild
AWS_CODE_COMMIT aws:Arch_AWS-CodeCommit
AWS_CODE_DEPLOY aws:Arch_AWS-CodeDeploy
AWS_CODE_PIPELINE aws:Arch_AWS-CodePipeline
AWS_CODE_STAR aws:Arch_AWS-CodeStar
AWS_COMMAND_LINE_INTERFACE aws:Arch_AWS-Command-Line-Interface
AWS_DEVELOPMENT_KIT aws:Arch_AWS-Cloud-Development-Kit
AWS_TOOLS_AND_SDKS aws:Arch_AWS-Tools-and-SDKs
AWS_X_RAY aws:Arch_AWS-X-Ray
`,
    },
    AWS_CONTAINERS: {
      dark: '#C8511B',
      colour: '#FF9900',
      icons: `
AMAZON_ECS_ANYWHERE aws23:ArchitectureAmazonECSAnywhere | title=Arch_Amazon-ECS-Anywhere
AMAZON_EKS_ANYWHERE aws:Arch_Amazon-EKS-Anywhere
AMAZON_EKS_CLOUD aws:Arch_Amazon-EKS-Cloud
AMAZON_EKS_DISTRO aws:Arch_Amazon-EKS-Distro
AMAZON_ELASTIC_CONTAINER_REGISTRY aws:Arch_Amazon-Elastic-Container-Registry
AMAZON_ELASTIC_CONTAINER_REGISTRY_IMAGE aws:Res_Amazon-Elastic-Container-Registry_Image
AMAZON_ELASTIC_CONTAINER_REGISTRY_REGISTRY aws:Res_Amazon-Elastic-Container-Registry_Registry
AMAZON_ELASTIC_CONTAINER_SERVICE aws:Arch_Amazon-Elastic-Container-Service
AMAZON_ELASTIC_CONTAINER_SERVICE_CONTAINER1 aws:Res_Amazon-Elastic-Container-Service_Container-1
AMAZON_ELASTIC_CONTAINER_SERVICE_CONTAINER2 aws:Res_Amazon-Elastic-Container-Service_Container-2
AMAZON_ELASTIC_CONTAINER_SERVICE_CONTAINER_3 aws:Res_Amazon-Elastic-Container-Service_Container-3
AMAZON_ELASTIC_CONTAINER_SERVICE_COPILOT_CLI aws:Res_Amazon-Elastic-Container-Service_Copilot-CLI
AMAZON_ELASTIC_CONTAINER_SERVICE_ECS_ANYWHERE aws:Res_Amazon-Elastic-Container-Service_ECS-Anywhere
AMAZON_ELASTIC_CONTAINER_SERVICE_SERVICE aws:Res_Amazon-Elastic-Container-Service_Service
AMAZON_ELASTIC_CONTAINER_SERVICE_TASK aws:Res_Amazon-Elastic-Container-Service_Task
AMAZON_ELASTIC_KUBERNATES_SERVICE aws:Arch_Amazon-Elastic-Container-Kubernetes
AWS_FARGATE aws:Arch_AWS-Fargate
RED_HAT_OPEN_SHIFT aws:Arch_Red-Hat-OpenShift
`,
    },
    AWS_CUSTOMER_ENABLEMENT: {
      dark: '#2E27AD',
      colour: '#527FFF',
      icons: `
AWS_ACTIVATE aws:Arch_AWS-Activate
AWS_IQ aws:Arch_AWS-IQ
AWS_MANAGED_SERVICES aws:Arch_AWS-Managed-Services
AWS_PROFESSIONAL_SERVICES aws:Arch_AWS-Professional-Services
AWS_REPOST area:M19.22 24.38L26.09 24.38L26.09 23.13L19.22 23.13L19.22 24.38ZM19.22 16.88L25.47 16.88L25.47 15.63L19.22 15.63L19.22 16.88ZM19.22 13.13L27.97 13.13L27.97 11.88L19.22 11.88L19.22 13.13ZM25.91 32.5C26.18 31.06 27.34 29.98 28.74 29.98C29.25 29.98 29.76 30.13 30.2 30.41C30.91 30.87 31.41 31.64 31.57 32.5L25.91 32.5ZM26.33 26.25L22.97 26.25C22.62 26.25 22.34 26.53 22.34 26.88L22.34 28.15L21.09 26.5C20.97 26.34 20.78 26.25 20.59 26.25L18.9 26.25C18 26.25 17.16 25.81 16.63 25.08C16.09 24.34 15.95 23.4 16.24 22.5C16.6 21.4 17.72 20.63 18.97 20.63L29.49 20.63C30.73 20.63 31.8 21.36 32.18 22.47C32.69 23.96 31.96 25.26 30.94 25.86C30.45 25.12 29.63 24.67 28.74 24.67C27.69 24.67 26.75 25.29 26.33 26.25ZM13.99 20.63C10.67 20.63 7.83 18.14 7.53 14.97C7.35 13.22 7.94 11.48 9.13 10.18C10.31 8.87 11.99 8.13 13.75 8.13L25.47 8.13C28.79 8.13 31.56 10.51 31.92 13.66C32.16 15.88 31.21 18.04 29.42 19.38L18.97 19.38C17.79 19.38 16.72 19.85 15.97 20.63L13.99 20.63ZM28.74 28.68C27.98 28.68 27.36 28.06 27.36 27.3C27.36 26.54 27.98 25.92 28.74 25.92C29.5 25.92 30.12 26.54 30.12 27.3C30.12 28.06 29.5 28.68 28.74 28.68ZM30.88 29.36C30.78 29.3 30.67 29.25 30.57 29.19C31.08 28.7 31.37 28.01 31.37 27.3C31.37 27.22 31.35 27.14 31.35 27.07C33.17 26.15 34.04 24.06 33.36 22.06C32.98 20.94 32.1 20.08 31.01 19.66C32.62 18.05 33.41 15.79 33.16 13.52C32.73 9.73 29.43 6.88 25.47 6.88L13.75 6.88C9.33 6.89 5.87 10.69 6.28 15.09C6.64 18.9 10.03 21.88 13.99 21.88L15.16 21.88C15.12 21.96 15.08 22.03 15.06 22.12C14.64 23.4 14.84 24.75 15.62 25.82C16.38 26.87 17.6 27.5 18.9 27.5L20.28 27.5L22.47 30.38C22.63 30.59 22.91 30.68 23.17 30.59C23.42 30.5 23.59 30.27 23.59 30L23.59 27.5L26.13 27.5C26.17 28.14 26.45 28.74 26.91 29.19C25.54 29.91 24.6 31.4 24.6 33.13C24.6 33.47 24.88 33.75 25.23 33.75L32.25 33.75C32.6 33.75 32.88 33.47 32.88 33.13C32.88 31.57 32.13 30.16 30.88 29.36ZM11.3 17.5C11.56 16.22 12.6 15.27 13.85 15.27C14.32 15.27 14.77 15.4 15.17 15.66C15.8 16.07 16.25 16.74 16.4 17.5L11.3 17.5ZM13.85 11.27C14.53 11.27 15.08 11.82 15.08 12.5C15.08 13.17 14.53 13.72 13.85 13.72C13.17 13.72 12.62 13.17 12.62 12.5C12.62 11.82 13.17 11.27 13.85 11.27ZM17.72 18.13C17.72 16.67 17.02 15.36 15.85 14.61C15.72 14.53 15.58 14.45 15.43 14.38C15.98 13.93 16.33 13.26 16.33 12.5C16.33 11.13 15.22 10.02 13.85 10.02C12.48 10.02 11.37 11.13 11.37 12.5C11.37 13.26 11.72 13.93 12.27 14.38C10.92 15.03 9.98 16.46 9.98 18.13C9.98 18.47 10.26 18.75 10.61 18.75L17.09 18.75C17.44 18.75 17.72 18.47 17.72 18.13Z | title=Arch_AWS-rePost
AWS_SUPPORT aws:Arch_AWS-Support
AWS_TRAINING_CERTIFICATION aws:Arch_AWS-Training-Certification
`,
    },
    AWS_DATABASE: {
      dark: '#2E27AD',
      colour: '#527FFF',
      icons: `
AMAZON_AURORA aws:Arch_Amazon-Aurora
AMAZON_AURORA_AMAZON_AURORA_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora_Amazon-Aurora-Instance-alternate
AMAZON_AURORA_INSTANCE aws:Res_Amazon-Aurora-Instance
AMAZON_AURORA_MARIADB_INSTANCE aws:Res_Amazon-Aurora-MariaDB-Instance
AMAZON_AURORA_MARIADB_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora-MariaDB-Instance-Alternate
AMAZON_AURORA_MYSQL_INSTANCE aws:Res_Amazon-Aurora-MySQL-Instance
AMAZON_AURORA_MYSQL_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora-MySQL-Instance-Alternate
AMAZON_AURORA_ORACLE_INSTANCE aws:Res_Amazon-Aurora-Oracle-Instance
AMAZON_AURORA_ORACLE_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora-Oracle-Instance-Alternate
AMAZON_AURORA_PIOPS_INSTANCE aws:Res_Amazon-Aurora-PIOPS-Instance
AMAZON_AURORA_PSSQL_INSTANCE aws:Res_Amazon-Aurora-PostgreSQL-Instance
AMAZON_AURORA_PSSQL_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora-PostgreSQL-Instance-Alternate
AMAZON_AURORA_SQL_SERVER_INSTANCE aws:Res_Amazon-Aurora-SQL-Server-Instance
AMAZON_AURORA_SQL_SERVER_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora-SQL-Server-Instance-Alternate
AMAZON_DATABASE_AMAZON_RDS_PROXY_INSTANCE aws:Res_Amazon-Database_Amazon-RDS-Proxy-Instance | grid=44
AMAZON_DATABASE_AMAZON_RDS_PROXY_INSTANCE_ALTERNATE aws:Res_Amazon-Database_Amazon-RDS-Proxy-Instance-Alternate | grid=44
AMAZON_DOCUMENTDB aws:Arch_Amazon-DocumentDB
AMAZON_DYNAMODB aws:Arch_Amazon-DynamoDB
AMAZON_DYNAMODB_ATTRIBUTE aws:Res_Amazon-DynamoDB_Attribute
AMAZON_DYNAMODB_ATTRIBUTES aws:Res_Amazon-DynamoDB_Attributes
AMAZON_DYNAMODB_GLOBAL_SECONDARY_INDEX aws:Res_Amazon-DynamoDB_Global-secondary-index
AMAZON_DYNAMODB_ITEM aws:Res_Amazon-DynamoDB_Item
AMAZON_DYNAMODB_ITEMS aws:Res_Amazon-DynamoDB_Items
AMAZON_DYNAMODB_STD_ACCESS_TABLE_CLASS aws23:ResourceAmazonDynamoDBStandardAccessTableClass | title=Database/Res_Amazon-DynamoDB-Standard-Access-Table-Class
AMAZON_DYNAMODB_STD_INFREQUENT_ACCESS_TABLE_CLASS aws23:ResourceAmazonDynamoDBStandardInfrequentAccessTableClass | title=Database/Res_Amazon-DynamoDB-Standard-Infrequent-Access-Table-Class
AMAZON_DYNAMODB_STREAM aws:Res_Amazon-DynamoDB_Stream
AMAZON_DYNAMO_DB_TABLE aws:Res_Amazon-DynamoDB_Table
AMAZON_ELASTI_CACHE aws:Arch_Amazon-ElastiCache
AMAZON_ELASTICACHE_NODE aws:Res_Amazon-ElastiCache_Cache-Node
AMAZON_ELASTI_CACHE_FOR_MEMCACHED aws:Res_Amazon-ElastiCache_ElastiCache-for-Memcached
AMAZON_ELASTI_CACHE_FOR_REDIS aws:Res_Amazon-ElastiCache_ElastiCache-for-Redis
AMAZON_KEYSPACES aws:Arch_Amazon-Keyspaces
AMAZON_MEMORY_DB_FOR_REDIS aws23:ArchitectureAmazonMemoryDBforRedis | title=Arch_Amazon-MemoryDB-for-Redis
AMAZON_NEPTUNE aws:Arch_Amazon-Neptune
AMAZON_QUANTUM_LEDGER_DATABASE aws:Arch_Amazon-Quantum-Ledger-Database
AMAZON_RDS aws:Arch_Amazon-RDS
AMAZON_RDS_MULTI_AZ aws23:ResourceAmazonRDSMultiAZ | title=Database/Res_Amazon-RDS_Multi-AZ
AMAZON_RDS_MULTI_AZ_DB_CLUSTER aws23:ResourceAmazonRDSMultiAZDBCluster | title=Database/Res_Amazon-RDS_Multi-AZ-DB-Cluster
AMAZON_RDS_INSTANCE aws:Res_Amazon-Aurora_Amazon-RDS-Instance
AMAZON_RDS_INSTANCE_ALTERNATE aws:Res_Amazon-Aurora_Amazon-RDS-Instance-Aternate
AMAZON_RDS_ON_VMWARE aws:Arch_Amazon-RDS-on-VMware
AMAZON_TIMESTREAM aws:Arch_Amazon-Timestream
AWS_DATABASE_MIGRATION_SERVICE aws:Arch_AWS-Database-Migration-Service
AWS_DATABASE_MIGRATION_SERVICE_DATABASE_MIGRATION_WORKFLOW_JOB aws:Res_AWS-Database-Migration-Service_Database-migration-workflow-job
DYNAMODB_AMAZON_DYNAMODB_ACCELERATOR aws:Res_Amazon-DynamoDB_Amazon-DynamoDB-Accelerator
`,
    },
    AWS_COMPUTE: {
      dark: '#C8511B',
      colour: '#FF9900',
      icons: `
AMAZON_EC2 aws:Arch_Amazon-EC2
AMAZON_EC2_A1_INSTANCE aws:Res_Amazon-EC2_A1-Instance
AMAZON_EC2_AMI aws:Res_Amazon-EC2_AMI
AMAZON_EC2_AUTO_SCALING_1 aws:Res_Amazon-EC2_Auto-Scaling
AMAZON_EC2_AWS_MRICROSERVICE_FOR_NET aws23:ResourceAmazonEC2AWSMicroserviceExtractorforNET | title=Compute/Res_Amazon-EC2_AWS-Microservice-Extractor-for-.NET
AMAZON_EC2_C4_INSTANCE aws:Res_Amazon-EC2_C4-Instance
AMAZON_EC2_C5A aws:Res_Amazon-EC2_C5a
AMAZON_EC2_C5AD aws:Res_Amazon-EC2_C5ad
AMAZON_EC2_C5D aws:Res_Amazon-EC2_C5d
AMAZON_EC2_C5_INSTANCE aws:Res_Amazon-EC2_C5-Instance
AMAZON_EC2_C5N_INSTANCE aws:Res_Amazon-EC2_C5n-Instance
AMAZON_EC2_C6A_INSTANCE aws:Res_Amazon-EC2_Instance | text:C6a 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_C6a-Instance
AMAZON_EC2_C6GD aws:Res_Amazon-EC2_C6gd
AMAZON_EC2_C6G_INSTANCE aws:Res_Amazon-EC2_C6g-Instance
AMAZON_EC2_C6GN_INSTANCE aws:Res_Amazon-EC2_Instance | text:C6gn 24 27.3 6.6 | title=Compute/Res_Amazon-EC2_C6gn-Instance
AMAZONO_EC2_C6I_INSTANCE aws:Res_Amazon-EC2_Instance | text:C6i 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_C6i-Instance
AMAZON_ECW_C7G_INSTANCE aws:Res_Amazon-EC2_Instance | text:C7g 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_C7g-Instance
AMAZON_EC2_D2_INSTANCE aws:Res_Amazon-EC2_D2-Instance
AMAZON_E2_D3EN_INSTANCE aws:Res_Amazon-EC2_D3en-Instance
AMAZON_EC2_D3_INSTANCE aws:Res_Amazon-EC2_D3-Instance
AMAZON_EC2_DB_INSTANCE aws:Res_Amazon-EC2_DB-Instance
AMAZON_EC2_DL1_INSTANCE aws:Res_Amazon-EC2_Instance | text:DL1 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_DL1-Instance
AMAZON_EC2_ELASTIC_IP_ADDRESS aws:Res_Amazon-EC2_Elastic-IP-Address
AMAZON_EC2_F1_INSTANCE aws:Res_Amazon-EC2_F1-Instance
AMAZON_EC2_G3_INSTANCE aws:Res_Amazon-EC2_G3-Instance
AMAZON_EC2_G4AD_INSTANCE aws:Res_Amazon-EC2_G4ad-Instance
AMAZON_EC2_G4DN aws:Res_Amazon-EC2_G4dn
AMAZON_EC2_G5G_INSTANCE aws:Res_Amazon-EC2_Instance | text:G5g 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_G5g-Instance
AMAZON_EC2_G5_INSTANCE aws:Res_Amazon-EC2_Instance | text:G5 24 28.3 8.6 | title=Compute/Res_Amazon-EC2_G5-Instance
AMAZON_EC2_H1_INSTANCE aws:Res_Amazon-EC2_H1-Instance
AMAZON_EC2_HABANA_GAUDI aws:Res_Amazon-EC2_Habana-Gaudi
AMAZON_EC2_HMI_INSTANCE aws:Res_Amazon-EC2_HMI-Instance
AMAZON_EC2_HPC6A_INSTANCE aws:Res_Amazon-EC2_Instance | text:Hpc6a 24 26.8 5.6 | title=Compute/Res_Amazon-EC2_Hpc6a-Instance
AMAZON_EC2_I2 aws:Res_Amazon-EC2_I2
AMAZON_EC2_I3EN aws:Res_Amazon-EC2_I3en
AMAZON_EC2_I3_INSTANCE aws:Res_Amazon-EC2_I3-Instance
AMAZON_EC2_I4I_INSTANCE aws:Res_Amazon-EC2_Instance | text:I4i 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_I4i-Instance
AMAZON_EC2_IM4GN_INSTANCE aws:Res_Amazon-EC2_Instance | text:Im4gn 24 26.8 5.6 | title=Compute/Res_Amazon-EC2_Im4gn-Instance
AMAZON_EC2_INF1 aws:Res_Amazon-EC2_Inf1
AMAZON_EC2_INSTANCE aws:Res_Amazon-EC2_Instance
AMAZON_EC2_INSTANCES aws:Res_Amazon-EC2_Instances
AMAZON_EC2_INSTANCE_WITH_CLOUDWATCH aws:Res_Amazon-EC2_Instance-with-CloudWatch
AMAZON_EC2_IS4GEN_INSTANCE aws:Res_Amazon-EC2_Instance | text:Is4gen 24 26.45 4.9 | title=Compute/Res_Amazon-EC2_Is4gen-Instance
AMAZON_EC2_M1_MAC_INSTANCE aws:Res_Amazon-EC2_Instance | text:M1 24 22.6 6.4 | text:Mac 24 31.6 6.4 | title=Compute/Res_Amazon-EC2_M1-Mac-Instance
AMAZON_EC2_M4_INSTANCE aws:Res_Amazon-EC2_M4-Instance
AMAZON_EC2_M5A_INSTANCE aws:Res_Amazon-EC2_M5a-Instance
AMAZON_EC2_M5D_INSTANCE aws:Res_Amazon-EC2_M5d-Instance
AMAZON_EC2_M5DN_INSTANCE aws:Res_Amazon-EC2_M5dn-Instance
AMAZON_EC2_M5_INSTANCE aws:Res_Amazon-EC2_M5-Instance
AMAZON_EC2_M5N_INSTANCE aws:Res_Amazon-EC2_M5n-Instance
AMAZON_EC2_M5ZN_INSTANCE aws:Res_Amazon-EC2_M5zn-Instance
AMAZON_EC2_M6A_INSTANCE aws:Res_Amazon-EC2_Instance | text:M6a 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_M6a-Instance
AMAZON_EC2_M6GD_INSTANCE aws:Res_Amazon-EC2_M6gd-Instance
AMAZON_EC2_M6G_INSTANCE aws:Res_Amazon-EC2_M6g-Instance
AMAZON_EC2_M6I_INSTANCE aws:Res_Amazon-EC2_Instance | text:M6i 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_M6i-Instance
AMAZON_EC2_MAC_INSTANCE aws:Res_Amazon-EC2_Mac-Instance
AMAZON_EC2_P2_INSTANCE aws:Res_Amazon-EC2_P2-Instance
AMAZON_EC2_P3DN_INSTANCE aws:Res_Amazon-EC2_P3dn-Instance
AMAZON_EC2_P3_INSTANCE aws:Res_Amazon-EC2_P3-Instance
AMAZON_EC2_P4DE_INSTANCE aws:Res_Amazon-EC2_Instance | text:P4de 24 27.3 6.6 | title=Compute/Res_Amazon-EC2_P4de-Instance
AMAZON_EC2_P4D_INSTANCE aws:Res_Amazon-EC2_P4d-Instance
AMAZON_EC2_P4_INSTANCE aws:Res_Amazon-EC2_P4-Instance
AMAZON_EC2_R4_INSTANCE aws:Res_Amazon-EC2_R4-Instance
AMAZON_EC2_R5AD_INSTANCE aws:Res_Amazon-EC2_R5ad-Instance
AMAZON_EC2_R5A_INSTANCE aws:Res_Amazon-EC2_R5a-Instance
AMAZON_EC2_R5B_INSTANCE aws:Res_Amazon-EC2_R5b-Instance
AMAZON_EC2_R5D_INSTANCE aws:Res_Amazon-EC2_R5d-Instance
AMAZON_EC2_R5GD_INSTANCE aws:Res_Amazon-EC2_R5gd-Instance
AMAZON_EC2_R5_INSTANCE aws:Res_Amazon-EC2_R5-Instance
AMAZON_EC2_R5N_INSTANCE aws:Res_Amazon-EC2_R5n-Instance
AMAZON_EC2_R6G_INSTANCE aws:Res_Amazon-EC2_R6g-Instance
AMAZON_EC2_R6I_INSTANCE aws:Res_Amazon-EC2_Instance | text:R6i 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_R6i-Instance
AMAZON_EC2_RDN_INSTANCE aws:Res_Amazon-EC2_Rdn-Instance
AMAZON_EC2_RESCUE aws:Res_Amazon-EC2_Rescue
AMAZON_EC2_SPOT_INSTANCE aws:Res_Amazon-EC2_Spot-Instance
AMAZON_EC2_T2_INSTANCE aws:Res_Amazon-EC2_T2-Instance
AMAZON_EC2_T3A_INSTANCE aws:Res_Amazon-EC2_T3a-Instance
AMAZON_EC2_T3_INSTANCE aws:Res_Amazon-EC2_T3-Instance
AMAZON_EC2_T4G_INSTANCE aws:Res_Amazon-EC2_T4g-Instance
AMAZON_EC2_TRAINIUM_INSTANCE aws:Res_Amazon-EC2_Trainium-Instance
AMAZON_EC2_TRN1_INSTANCE aws:Res_Amazon-EC2_Instance | text:Trn1 24 27.3 6.6 | title=Compute/Res_Amazon-EC2_Trn1-Instance
AMAZON_EC2_VT1_INSTANCE aws:Res_Amazon-EC2_Instance | text:VT1 24 27.9 7.8 | title=Compute/Res_Amazon-EC2_VT1-Instance
AMAZON_EC2_X1E_INSTANCE aws:Res_Amazon-EC2_X1e-Instance
AMAZON_EC2_X1_INSTANCE aws:Res_Amazon-EC2_X1-Instance
AMAZON_EC2_X2GD_INSTANCE aws:Res_Amazon-EC2_Instance | text:X2gd 24 27.3 6.6 | title=Compute/Res_Amazon-EC2_X2gd-Instance
AMAZON_EC2_X2IDN_INSTANCE aws:Res_Amazon-EC2_Instance | text:X2idn 24 26.8 5.6 | title=Compute/Res_Amazon-EC2_X2idn-Instance
AMAZON_EC2_X2IEDN_INSTANCE aws:Res_Amazon-EC2_Instance | text:X2iedn 24 26.45 4.9 | title=Compute/Res_Amazon-EC2_X2iedn-Instance
AMAZON_EC2_X2IEZN_INSTANCE aws:Res_Amazon-EC2_Instance | text:X2iezn 24 26.45 4.9 | title=Compute/Res_Amazon-EC2_X2iezn-Instance
AMAZON_EC2_Z1D_INSTANCE aws:Res_Amazon-EC2_z1d-Instance
AMAZON_EC2_AUTO_SCALING aws:Arch_Amazon-EC2-Auto-Scaling
AMAZON_EC2_IMAGE_BUILDER aws:Arch_Amazon-EC2-Image-Builder
AMAZON_EC2_M5N aws:Arch_Amazon-EC2-M5n
AMAZON_EC2_R5N aws:Arch_Amazon-EC2-R5n
AMAZON_ELASTIC_CONTAINER_K8S aws:Arch_Amazon-Elastic-Container-Kubernetes
AMAZON_ELASTIC_CONTAINER_REGISTRY_1 aws:Arch_Amazon-Elastic-Container-Registry
AMAZON_ELASTIC_CONTAINER_SERVICE_1 aws:Arch_Amazon-Elastic-Container-Service
AMAZON_GENOMICS_CLI aws23:ArchitectureAmazonGenomicsCLI | title=Arch_Amazon-Genomics-CLI
AMAZON_LIGHTSAIL aws:Arch_Amazon-Lightsail
AWS_APP_RUNNER aws:Arch_AWS-App-Runner
AWS_BATCH aws:Arch_AWS-Batch
AWS_COMPUTE_OPTIMIZER aws:Arch_AWS-Compute-Optimizer
AWS_ELASTIC_BEANSTALK aws:Arch_AWS-Elastic-Beanstalk
AWS_ELASTIC_BEANSTALK_APPLICATION aws:Res_AWS-Elastic-Beanstalk_Application
AWS_ELASTIC_BEANSTALK_DEPLOYMENT aws:Res_AWS-Elastic-Beanstalk_Deployment
AWS_FARGATE_1 aws:Arch_AWS-Fargate
AWS_LAMBDA aws:Arch_AWS-Lambda
AWS_LAMBDA_LAMBDA_FUNCTION aws:Res_AWS-Lambda_Lambda-Function
AWS_LOCAL_ZONES aws:Arch_AWS-Local-Zones
AWS_NITRO_ENCLAVES aws:Arch_AWS-Nitro-Enclaves
AWS_OUTPOSTS_FAMILY aws23:ArchitectureAWSOutpostsfamily | title=Arch_AWS-Outposts-Family
AWS_OUTPOSTS_RACK aws23:ArchitectureAWSOutpostsrack | title=Arch_AWS-Outposts-Rack
AWS_OUTPOSTS_SERVERS aws23:ArchitectureAWSOutpostsservers | title=Arch_AWS-Outposts-Servers
AWS_PARALLEL_CLUSTER aws:Arch_AWS-ParallelCluster
AWS_SERVERLESS_APP_REPOSITORY aws:Arch_AWS-Serverless-Application-Repository
AWS_THINKBOX_DEADLINE aws:Arch_AWS-ThinkBox-Deadline
AWS_THINKBOX_FROST aws:Arch_AWS-ThinkBox-Frost
AWS_THINKBOX_KRAKATOA aws:Arch_AWS-ThinkBox-Krakatoa
AWS_THINKBOX_SEQUOIA aws:Arch_AWS-ThinkBox-Sequoia
AWS_THINKBOX_STOKE aws:Arch_AWS-ThinkBox-Stoke
AWS_THINKBOX_XMESH aws:Arch_AWS-ThinkBox-XMesh
AWS_WAVE_LENGTH aws:Arch_AWS-Wavelength
BOTTLEROCKET aws:Arch_Bottlerocket
EC2_AWS_INFERENTIA aws:Res_Amazon-EC2_AWS-Inferentia
ELASTIC_FABRIC_ADAPTER aws:Arch_Elastic-Fabric-Adapter
NICE_DCV aws:Arch_NICE-DCV
NICE_ENGINFRAME aws23:ArchitectureNICEEnginFrame | title=Arch_NICE-EnginFrame
WMWARE_CLOUD_ON_AWS aws:Arch_VMware-Cloud-on-AWS
`,
    },
    AWS_END_USER_COMPUTING: {
      dark: '#055F4E',
      colour: '#56C0A7',
      icons: `
AWS_APPSTREAM aws:Arch_Amazon-AppStream
AWS_WORKLINK aws:Arch_Amazon-WorkLink
AWS_WORKSPACES aws:Arch_Amazon-WorkSpaces
AWS_WORKSPACES_WEB aws23:ResourceAmazonWorkSpacesFamilyAmazonWorkSpacesWeb 6 6 28 | title=Arch_Amazon-WorkSpaces-Web
`,
    },
    AWS_FRONT_END_WEB_MOBILE: {
      dark: '#BD0816',
      colour: '#FF5252',
      icons: `
AWS_LOCATION_SERVICE aws:Arch_Amazon-Location-Service
AWS_LOCATION_SERVICE_GEOFENCE aws:Res_Amazon-Location-Service_Geofence
AWS_LOCATION_SERVICE_MAP aws:Res_Amazon-Location-Service_Map
AWS_LOCATION_SERVICE_PLACE aws:Res_Amazon-Location-Service_Place
AWS_LOCATION_SERVICE_ROUTES aws:Res_Amazon-Location-Service_Routes
AWS_LOCATION_SERVICE_TRACK aws:Res_Amazon-Location-Service_Track
AWS_AMPLIFY aws:Arch_AWS-Amplify
AWS_AMPLIFY_STUDIO aws23:ResourceAWSAmplifyAWSAmplifyStudio | title=Front-End-Web-Mobile/Res_AWS-Amplify_AWS-Amplify-Studio
AWS_DEVICE_FARM aws:Arch_AWS-Device-Farm
`,
    },
    AWS_GAME_TECH: {
      dark: '#4D27A8',
      colour: '#A166FF',
      icons: `
AWS_GAMELIFT aws:Arch_Amazon-GameLift
AWS_GAMESPARKS aws23:ArchitectureAmazonGameSparks | title=Arch_Amazon-GameSparks
AWS_GAMEKIT aws23:ArchitectureAWSGameKit | title=Arch_AWS-GameKit
OPEN_3D_ENGINE aws23:ArchitectureOpen3DEngine | title=Arch_Open-3D-Engine
`,
    },
    AWS_GENERAL_ICONS: {
      dark: '#232F3E',
      colour: '#232F3E',
      icons: `
AWS_ALERT aws23:ResourceAlert | title=General-Icons/Res_AWS-Alert
AWS_MNT_CONSOLE1 aws23:ResourceAWSManagementConsole | title=General-Icons/Res_AWS-Management-Console-1
AWS_MARKETPLACE aws23:ArchitectureAWSMarketplace | title=Arch_AWS-Marketplace
AWS_MARKETPLACE_LIGHT aws23:ArchitectureAWSMarketplace -6 -6 60 | title=General-Icons/Res_AWS-Marketplace-Light
AWS_CAMERA aws:Res_Camera
AWS_CHAT aws23:ResourceChat | title=General-Icons/Res_AWS-Chat
AWS_CLIENT aws:Res_Client
AWS_DISK aws:Res_Disk
AWS_DOCUMENT aws23:ResourceDocument | title=General-Icons/Res_AWS-Document
AWS_DOCUMENTS aws:Res_Documents
AWS_EMAIL aws:Res_Email
AWS_FIREWALL aws:Res_Firewall
AWS_FLODER aws23:ResourceFolder | title=General-Icons/Res_AWS-Folder
AWS_FLODERS aws23:ResourceFolders | title=General-Icons/Res_AWS-Folders
AWS_FORUMS aws:Res_Forums
AWS_GEAR aws:Res_Gear
AWS_GENERIC_APPLICATION aws23:ResourceGenericApplication | title=General-Icons/Res_AWS-Generic-Application
AWS_GENERIC_DATABASE aws:Res_Generic-database
AWS_GIT_REPOSITORY aws23:ResourceGitRepository | title=General-Icons/Res_AWS-Git-Repository
AWS_GLOBE aws23:ResourceGlobe | title=General-Icons/Res_AWS-Globe
AWS_INTERNET aws:Res_Internet
AWS_INTERNET_ALT1 aws:Res_Internet-alt1
AWS_INTERNET_ALT2 aws:Res_Internet-alt2
AWS_MAGNIFYING_GLASS aws23:ResourceMagnifyingGlass | title=General-Icons/Res_AWS-Magnifying-Glass
AWS_MOBILE_CLIENT aws:Res_Mobile-client
AWS_MULTIMEDIA aws:Res_Multimedia
AWS_OFFICE_BUILDING aws:Res_Office-building
AWS_QUESTION aws:Res_Question
AWS_RECOVE aws23:ResourceRecover | title=General-Icons/Res_AWS-Recover
AWS_SAML_TOKEN aws:Res_SAML-token
AWS_SDK aws:Res_SDK
AWS_SERVERS aws23:ResourceServers | title=General-Icons/Res_AWS-Servers
AWS_SHIELD aws23:ResourceShield | title=General-Icons/Res_AWS-Shield
AWS_SOURCE_CODE aws23:ResourceSourceCode | title=General-Icons/Res_AWS-Source-Code
AWS_SSL_PADLOCK aws:Res_SSL-padlock
AWS_TAPE_STORAGE aws:Res_Tape-storage
AWS_TOOLKIT aws:Res_Toolkit
AWS_TRADITIONAL_SERVER aws:Res_Traditional-server
AWS_USER aws:Res_User
AWS_USERS_DARK aws:Res_Users
`,
    },
    AWS_INTERNET_0F_THINGS: {
      dark: '#1B660F',
      colour: '#6CAE3E',
      icons: `
AWS_IOT_1_CLICK aws:Arch_AWS-IoT-1-Click
AWS_IOT_ANALYTICS aws:Arch_AWS-IoT-Analytics
AWS_IOT_BUTTON aws:Arch_AWS-IoT-Button
AWS_IOT_CORE aws:Arch_AWS-IoT-Core
AWS_IOT_DEVICE_DEFENDER aws:Arch_AWS-IoT-Device-Defender
AWS_IOT_DEVICE_MNT aws:Arch_AWS-IoT-Device-Management
AWS_IOT_EDUKIT aws23:ArchitectureAWSIoTEduKit | title=Arch_AWS-IoT-EduKit
AWS_IOT_EVENTS aws:Arch_AWS-IoT-Events
AWS_IOT_EXPRESSLINK aws23:ArchitectureAWSIoTExpressLink | title=Arch_AWS-IoT-ExpressLink
AWS_IOT_FLEETWISE aws23:ArchitectureAWSIoTFleetWise | title=Arch_AWS-IoT-FleetWise
AWS_IOT_GREENGRASS aws:Arch_AWS-IoT-Greengrass
AWS_IOT_ROBORUNNE aws23:ArchitectureAWSIoTRoboRunner | title=Arch_AWS-IoT-RoboRunner
AWS_IOT_SITEWISE aws:Arch_AWS-IoT-SiteWise
AWS_IOT_THINGS_GRAPH aws:Arch_AWS-IoT-Things-Graph
AWS_IOT_TWINMAKER aws23:ArchitectureAWSIoTTwinMaker | title=Arch_AWS-IoT-TwinMaker
FREERTOS aws:Arch_FreeRTOS
`,
    },
    AWS_IOT: {
      with: 'AWS_INTERNET_0F_THINGS',
      dark: '#1B660F',
      colour: '#6CAE3E',
      icons: `
AWS_IOT_ACTION aws:Res_AWS-IoT_Action
AWS_IOT_ACTUATOR aws:Res_AWS-IoT_Actuator
AWS_IOT_ALEXA_ENABLED_DEVICE aws:Res_AWS-IoT_Alexa_Enabled-Device
AWS_IOT_ALEXA_SKILL aws23:ResourceAWSIoTAlexaSkill | clear carbon:star-filled 27 27 21 | title=IoT/Res_AWS-IoT_Alexa-Skill
AWS_IOT_ALEXA_VOICE_SERVICE aws:Res_AWS-IoT_Alexa_Voice-Service
AWS_IOT_CERTIFICATE aws:Res_AWS-IoT_Certificate
AWS_IOT_DESIRED_STATE aws:Res_AWS-IoT_Desired-State
AWS_IOT_DEVICE_GATEWAY aws:Res_AWS-IoT_Device-Gateway
AWS_IOT_ECHO aws:Res_AWS-IoT_Echo
AWS_IOT_FIRE_TV aws:Res_AWS-IoT_Fire_TV
AWS_IOT_FIRE_TV_STICK aws:Res_AWS-IoT_Fire-TV_Stick
AWS_IOT_GREEGRASS_CONNECTOR aws:Res_AWS-IoT_Greengrass_Connector
AWS_IOT_HTTP_PROTOCOL aws:Res_AWS-IoT_HTTP_Protocol
AWS_IOT_HTTP2_PROTOCOL aws:Res_AWS-IoT_HTTP2-Protocol
AWS_IOT_LAMBDA_FUNCTION aws:Res_AWS-IoT_Lambda_Function
AWS_IOT_LORAWAN_PROTOCOL aws:Res_AWS-IoT_LoRaWAN-Protocol
AWS_IOT_MQTT_PROTOCOL aws:Res_AWS-IoT_MQTT_Protocol
AWS_IOT_OVER_AIR_UPDATE aws:Res_AWS-IoT_Over-Air-Update
AWS_IOT_POLICY aws:Res_AWS-IoT_Policy
AWS_IOT_REPORTED_STATE aws:Res_AWS-IoT_Reported-State
AWS_IOT_SAILBOAT aws:Res_AWS-IoT_Sailboat
AWS_IOT_SENSOR aws:Res_AWS-IoT_Sensor
AWS_IOT_SERVO aws:Res_AWS-IoT_Servo
AWS_IOT_SHADOW aws:Res_AWS-IoT_Shadow
AWS_IOT_SIMULATOR aws:Res_AWS-IoT_Simulator
AWS_IOT_THING_BANK aws:Res_AWS-IoT_Thing_Bank
AWS_IOT_THING_BICYCLE aws:Res_AWS-IoT_Thing_Bicycle
AWS_IOT_THING_CAMERA aws:Res_AWS-IoT_Thing_Camera
AWS_IOT_THING_CAR aws:Res_AWS-IoT_Thing_Car
AWS_IOT_THING_CART aws:Res_AWS-IoT_Thing_Cart
AWS_IOT_THING_COFFEE_POT aws:Res_AWS-IoT_Thing_Coffee-Pot
AWS_IOT_THING_DOOR_LOCK aws:Res_AWS-IoT_Thing_Door-Lock
AWS_IOT_THING_FACTORY aws:Res_AWS-IoT_Thing_Factory
AWS_IOT_THING_FREERTOS_DEVICE aws:Res_AWS-IoT_Thing_FreeRTOS-Device
AWS_IOT_THING_GENERIC aws:Res_AWS-IoT_Thing_Generic
AWS_IOT_THING_HOUSE aws:Res_AWS-IoT_Thing_House
AWS_IOT_THING_HUMIDITY_SENSOR aws:Res_AWS-IoT_Thing_Humidity-Sensor
AWS_IOT_THING_INDUSTRIAL_PC aws:Res_AWS-IoT_Thing_Industrial-PC
AWS_IOT_THING_LIGHTBULB aws:Res_AWS-IoT_Thing_Lightbulb
AWS_IOT_THING_MEDICAL_EMERGENCY aws:Res_AWS-IoT_Thing_Medical-Emergency
AWS_IOT_THING_PLC aws:Res_AWS-IoT_Thing_PLC
AWS_IOT_THING_POLICE_EMERGENCY aws:Res_AWS-IoT_Thing_Police-Emergency
AWS_IOT_THING_RELAY aws:Res_AWS-IoT_Thing_Relay
AWS_IOT_THING_STACKLIGHT aws:Res_AWS-IoT_Thing_Stacklight
AWS_IOT_THING_TEMP_HUMIDITY_SENSOR aws:Res_AWS-IoT_Thing_Temperature-Humidity-Sensor
AWS_IOT_THING_TEMP_SENSOR aws:Res_AWS-IoT_Thing_Temperature-Sensor
AWS_IOT_THING_TEMP_VIBRATION_SENSOR aws:Res_AWS-IoT_Thing_Temperature-Vibration-Sensor
AWS_IOT_THING_THERMOSTAT aws:Res_AWS-IoT_Thing_Thermostat
AWS_IOT_THING_TRAVEL aws:Res_AWS-IoT_Thing_Travel
AWS_IOT_THING_UTILITY aws:Res_AWS-IoT_Thing_Utility
AWS_IOT_THING_VIBRATION_SENSOR aws:Res_AWS-IoT_Thing_Vibration-Sensor
AWS_IOT_THING_WINDFARM aws:Res_AWS-IoT_Thing_Windfarm
AWS_IOT_TOPIC aws:Res_AWS-IoT_Topic
AWS_IOT_ANALYTICS_CHANNEL aws:Res_AWS-IoT-Analytics_Channel
AWS_IOT_ANALYTICS_DATASET aws:Res_AWS-IoT-Analytics_Dataset
AWS_IOT_ANALYTICS_DATA_STORE aws:Res_AWS-IoT-Analytics_Data-Store
AWS_IOT_ANALYTICS_NOTEBOOK aws:Res_AWS-IoT-Analytics_Notebook
AWS_IOT_ANALYTICS_PIPELINE aws:Res_AWS-IoT-Analytics_Pipeline
AWS_IOT_DEVICE_DEFENDER_IOT_DEVICE_JOBS aws:Res_AWS-IoT-Device-Defender_IoT-Device-Jobs
AWS_IOT_DEVICE_MANAGEMENT_FLEET_HUB aws23:ResourceAWSIoTDeviceManagementFleetHub | title=IoT/Res_AWS-IoT_Device-Management-Fleet-Hub
AWS_IOT_GREEGRASS_ARTIFACT aws:Res_AWS-IoT-Greengrass_Artifact
AWS_IOT_GREEGRASS_COMPONENT aws:Res_AWS-IoT-Greengrass_Component
AWS_IOT_GREEGRASS_COMPONENT_MACHINE_LEARNING aws:Res_AWS-IoT-Greengrass_Component-Machine-Learning
AWS_IOT_GREEGRASS_COMPONENT_NUCLEUS aws:Res_AWS-IoT-Greengrass_Component-Nucleus
AWS_IOT_GREEGRASS_COMPONENT_PRIVATE aws:Res_AWS-IoT-Greengrass_Component-Private
AWS_IOT_GREEGRASS_COMPONENT_PUBLIC aws:Res_AWS-IoT-Greengrass_Component-Public
AWS_IOT_GREEGRASS_INTERPROCESS_COMMUNICATION aws:Res_AWS-IoT-Greengrass_Interprocess-Communication
AWS_IOT_GREEGRASS_PROTOCOL aws:Res_AWS-IoT-Greengrass_Protocol
AWS_IOT_GREEGRASS_RECIPE aws:Res_AWS-IoT-Greengrass_Recipe
AWS_IOT_GREENGRASS_STREAM_MANAGER aws:Res_AWS-IoT-Greengrass_Stream-Manager
AWS_IOT_HARDWARE_BOARD aws:Res_AWS-IoT-Hardware-Board
AWS_IOT_RULE aws:Res_AWS-IoT-Rule
AWS_IOT_SITEWISE_ASSET aws23:ResourceAWSIoTSiteWiseAsset | title=IoT/Res_AWS-IoT-SiteWise_Asset
AWS_IOT_SITEWISE_ASSET_HIERARCHY aws23:ResourceAWSIoTSiteWiseAssetHierarchy | title=IoT/Res_AWS-IoT-SiteWise_Asset-Hierarchy
AWS_IOT_SITEWISE_ASSET_MODEL aws23:ResourceAWSIoTSiteWiseAssetModel | title=IoT/Res_AWS-IoT-SiteWise_Asset-Model
AWS_IOT_SITEWISE_ASSET_PROPERTIES aws23:ResourceAWSIoTSiteWiseAssetProperties | title=IoT/Res_AWS-IoT-SiteWise_Asset-Properties
AWS_IOT_SITEWISE_DATA_STREAMS aws23:ResourceAWSIoTSiteWiseDataStreams | title=IoT/Res_AWS-IoT-SiteWise_Data-Streams
`,
    },
    AWS_MACHINE_LEARNING: {
      dark: '#055F4E',
      colour: '#56C0A7',
      icons: `
AWS_AUGMENTED_AI_A2I aws:Arch_Amazon-Augmented-AI-A2I
AWS_CODEGURU aws:Arch_Amazon-CodeGuru
AWS_CODEWHISPERER aws23:ArchitectureAmazonCodeWhisperer | title=Arch_Amazon-CodeWhisperer
AWS_COMPREHEND aws:Arch_Amazon-Comprehend
AWS_COMPREHEND_MEDICAL aws23:ArchitectureAmazonComprehendMedical | title=Arch_Amazon-Comprehend-Medical
AWS_DEVOPS_GURU aws:Arch_Amazon-DevOps-Guru
AWS_DEVEOPS_GURU_INSIGHTS aws:Res_Amazon-DevOps-Guru_Insights
AWS_ELASTIC_INFERENCE aws:Arch_Amazon-Elastic-Inference
AWS_FORECAST aws:Arch_Amazon-Forecast
AWS_FRAUD_DETACTOR aws:Arch_Amazon-Fraud-Detector
AWS_HEALTHLAKE aws:Arch_Amazon-HealthLake
AWS_KENDRA aws:Arch_Amazon-Kendra
AWS_LEX aws:Arch_Amazon-Lex
AWS_LOOKOUT_FOR_EQUIPMENT aws:Arch_Amazon-Lookout-for-Equipment
AWS_LOOKOUT_FOR_METRICS aws:Arch_Amazon-Lookout-for-Metrics
AWS_LOOKOUT_FOR_VISION aws:Arch_Amazon-Lookout-for-Vision
AWS_MONITRON aws:Arch_Amazon-Monitron
AWS_PERSONALIZE aws:Arch_Amazon-Personalize
AWS_POLLY aws:Arch_Amazon-Polly
AWS_REKOGNITION aws:Arch_Amazon-Rekognition
AWS_REKOGNITION_IMAGE aws:Res_Amazon-Rekognition_Image
AWS_REKOGNITION_VIDEO aws:Res_Amazon-Rekognition_Video
AWS_SAGEMAKER aws:Arch_Amazon-SageMaker
AWS_SAGEMAKER_CANVAS aws23:ResourceAmazonSageMakerCanvas | title=Machine-Learning/Res_Amazon-SageMaker_Canvas
AWS_SAGEMAKER_MODEL aws:Res_Amazon-SageMaker_Model
AWS_SAGEMAKER_NOTEBOOK aws:Res_Amazon-SageMaker_Notebook
AWS_SAGEMAKER_TRAIN aws:Res_Amazon-SageMaker_Train
AWS_SAGEMAKER_GROUND_TRUTH aws:Arch_Amazon-SageMaker-Ground-Truth
AWS_SAGEMAKER_STUDIO_LAB aws23:ArchitectureAmazonSageMakerStudioLab | title=Arch_Amazon-SageMaker_Studio-Lab
AWS_TEXTRACT aws:Arch_Amazon-Textract
AWS_TRANSCRIBE aws:Arch_Amazon-Transcribe
AWS_TRANSLATE aws:Arch_Amazon-Translate
AWS_APACHE_MXNET aws:Arch_Apache-MXNet-on-AWS
AWS_DEEPCOMPOSER aws:Arch_AWS-DeepComposer
AWS_DEEP_LEARNING_AMIS aws:Arch_AWS-Deep-Learning-AMIs
AWS_DEEP_LEARNING_CONTAINERS aws:Arch_AWS-Deep-Learning-Containers
AWS_DEEPLENS aws:Arch_AWS-DeepLens
AWS_DEEPRACER aws:Arch_AWS-DeepRacer
AWS_NEURON aws:Arch_AWS-Neuron
AWS_PANORAMA aws:Arch_AWS-Panorama
AWS_TENSORFLOW area:M19.54 8L19.54 32L15.44 29.62L15.44 15.6L9.28 19.17L9.29 13.86L9.29 13.86L19.54 8ZM30.71 13.86L30.72 19.17L24.56 15.6L24.56 18.28L27.63 20.04L27.65 24.66L24.56 22.87L24.56 29.62L20.46 32L20.46 8L30.71 13.86Z | title=Arch_AWS-TensorFlow
AWS_TORCH_SERVE aws:Arch_TorchServe
`,
    },
    AWS_MANAGEMENT_GOVERNANCE: {
      dark: '#B0084D',
      colour: '#FF4F8B',
      icons: `
AMAZON_CLOUDWATCH aws:Arch_Amazon-CloudWatch
AMAZON_CLOUDWATCH_ALARM aws:Res_Amazon-CloudWatch_Alarm
AMAZON_CLOUDWATCH_EVENT_BASED aws:Res_Amazon-CloudWatch_Event-Event-Based
AMAZON_CLOUDWATCH_EVENT_TIME_BASED aws:Res_Amazon-CloudWatch_Event-Time-Based
AMAZON_CLOUDWATCH_EVIDENTLY aws23:ResourceAmazonCloudWatchEvidently | title=Management-Governance/Res_Amazon-CloudWatch_Evidently
AMAZON_CLOUDWATCH_LOGS aws:Res_Amazon-CloudWatch_Logs
AMAZON_CLOUDWATCH_METRICS_INSIGHTS aws23:ResourceAmazonCloudWatchMetricsInsights | title=Management-Governance/Res_Amazon-CloudWatch_Metrics-Insights
AMAZON_CLOUDWATCH_RULE aws:Res_Amazon-CloudWatch_Rule
AMAZON_CLOUDWATCH_RUM aws23:ResourceAmazonCloudWatchRUM | title=Management-Governance/Res_Amazon-CloudWatch_RUM
AMAZON_CLOUDWATCH_SYNTHETICS aws:Res_Amazon-CloudWatch_Synthetics
AMAZON_MANAGED_GRAFANA aws23:ArchitectureAmazonManagedGrafana | title=Arch_Amazon-Managed-Grafana
AMAZON_MANAGED_SERVICE_FOR_PROMETHEUS aws:Arch_Amazon-Managed-Service-for-Prometheus
AWS_APP_CONFIG aws:Arch_AWS-AppConfig
AWS_APP_AUTO_SCALING aws:Arch_AWS-Application-Auto-Scaling
AWS_AUTO_SCALING aws:Arch_AWS-Auto-Scaling
AWS_BACKINT_AGENT aws:Arch_AWS-Backint-Agent
AWS_CHATBOT aws:Arch_AWS-Chatbot
AWS_CLOUD_FORMATION aws:Arch_AWS-CloudFormation
AWS_CLOUD_FORMATION_CHANGE_SET aws:Res_AWS-CloudFormation_Change-Set
AWS_CLOUD_FORMATION_STACK aws:Res_AWS-CloudFormation_Stack
AWS_CLOUD_FORMATION_TEMPLATE aws:Res_AWS-CloudFormation_Template
AWS_CLOUD_TRAIL aws:Arch_AWS-CloudTrail
AWS_CONFIG aws:Arch_AWS-Config
AWS_CONTROL_TOWER aws:Arch_AWS-Control-Tower
AWS_DISTRO_FOR_OPENTELEMETRY aws:Arch_AWS-Distro-for-OpenTelemetry
AWS_FAULT_INJECTION_SIMULATOR aws:Arch_AWS-Fault-Injection-Simulator
AWS_LAUNCH_WIZARD aws:Arch_AWS-Launch-Wizard
AWS_LICENSE_MANAGER aws:Arch_AWS-License-Manager
AWS_LICENSE_MNT_APP_DISCOVERY aws:Res_AWS-License-Manager_Application-Discovery
AWS_LICENSE_MNT_BLENDING aws:Res_AWS-License-Manager_License-Blending
AWS_MNT_CONSOLE aws:Arch_AWS-Management-Console
AWS_OPS_WORKS aws:Arch_AWS-OpsWorks
AWS_OPS_WORKS_APPS aws:Res_AWS-OpsWorks_Apps
AWS_OPS_WORKS_DEPLOYMENTS aws:Res_AWS-OpsWorks_Deployments
AWS_OPS_WORKS_INSTANCES aws:Res_AWS-OpsWorks_Instances
AWS_OPS_WORKS_LAYERS aws:Res_AWS-OpsWorks_Layers
AWS_OPS_WORKS_MONITORING aws:Res_AWS-OpsWorks_Monitoring
AWS_OPS_WORKS_PERMISSIONS aws:Res_AWS-OpsWorks_Permissions
AWS_OPS_WORKS_RESOURCES aws:Res_AWS-OpsWorks_Resources
AWS_OPS_WORKS_STACK2 aws:Res_AWS-OpsWorks_Stack2
AWS_ORG aws:Arch_AWS-Organizations
AWS_ORG_ACCOUNT aws:Res_AWS-Organizations_Account
AWS_ORG_MNT_ACCOUNT aws:Res_AWS-Organizations_Management-Account
AWS_ORG_UNIT aws:Res_AWS-Organizations_Organizational-Unit
AWS_PERSONAL_HEALTH_DASHBOARD aws:Arch_AWS-Personal-Health-Dashboard
AWS_PROTON aws:Arch_AWS-Proton
AWS_RESILIENCE_HUB aws23:ArchitectureAWSResilienceHub | title=Arch_AWS-Resilience-Hub
AWS_SERVICE_CATALOG aws:Arch_AWS-Service-Catalog
AWS_SYS_MANAGER aws:Arch_AWS-Systems-Manager
AWS_SYS_MANAGER_AUTOMATION aws:Res_AWS-Systems-Manager_Automation
AWS_SYS_MANAGER_CHANGE_CALENDAR aws23:ResourceAWSSystemsManagerChangeCalendar | title=Management-Governance/Res_AWS-Systems-Manager_Change-Calendar
AWS_SYS_MANAGER_CHANGE_MANAGER aws23:ResourceAWSSystemsManagerChangeManager | title=Management-Governance/Res_AWS-Systems-Manager_Change-Manager
AWS_SYS_MANAGER_COMPLIANCE aws23:ResourceAWSSystemsManagerCompliance | title=Management-Governance/Res_AWS-Systems-Manager_Compliance
AWS_SYS_MANAGER_DOCUMENTS aws:Res_AWS-Systems-Manager_Documents
AWS_SYS_MANAGER_INVENTORY aws:Res_AWS-Systems-Manager_Inventory
AWS_SYS_MANAGER_MAINTENANCE_WINDOWS aws:Res_AWS-Systems-Manager_Maintenance-Windows
AWS_SYS_MANAGER_OPS_CENTER aws:Res_AWS-Systems-Manager_OpsCenter
AWS_SYS_MANAGER_PARAMETER_STORE aws:Res_AWS-Systems-Manager_Parameter-Store
AWS_SYS_MANAGER_PATCH_MANAGER aws:Res_AWS-Systems-Manager_Patch-Manager
AWS_SYS_MANAGER_RUN_CMD aws:Res_AWS-Systems-Manager_Run-Command
AWS_SYS_MANAGER_SESSION_MANAGER aws23:ResourceAWSSystemsManagerSessionManager | title=Management-Governance/Res_AWS-Systems-Manager_Session-Manager
AWS_SYS_MANAGER_STATE_MANAGER aws:Res_AWS-Systems-Manager_State-Manager
AWS_SYS_MANAGER_INCIDENT_MANAGER aws:Arch_AWS-Systems-Manager-Incident-Manager
AWS_TRUSTED_ADVISOR aws:Arch_AWS-Trusted-Advisor
AWS_TRUSTED_ADVISOR_CHECKLIST aws:Res_AWS-Trusted-Advisor_Checklist
AWS_TRUSTED_ADVISOR_CHECKLIST_COST aws:Res_AWS-Trusted-Advisor_Checklist-Cost
AWS_TRUSTED_ADVISOR_CHECKLIST_TOLERANT aws:Res_AWS-Trusted-Advisor_Checklist-Fault-Tolerant
AWS_TRUSTED_ADVISOR_CHECKLIST_PERFORMANCE aws:Res_AWS-Trusted-Advisor_Checklist-Performance
AWS_TRUSTED_ADVISOR_CHECKLIST_SECURITY aws:Res_AWS-Trusted-Advisor_Checklist-Security
AWS_WELL_ARCHITECTED_TOOL aws:Arch_AWS-Well-Architected-Tool
`,
    },
    AWS_MEDIA_SERVICES: {
      dark: '#C8511B',
      colour: '#FF9900',
      icons: `
AMAZON_ELASTIC_TRANSCODER aws:Arch_Amazon-Elastic-Transcoder
AMAZON_INTERACTIVE_VIDEO_SERVICE aws:Arch_Amazon-Interactive-Video-Service
AMAZON_KINESIS_VIDEO_STREAMS aws:Arch_Amazon-Kinesis-Video-Streams
AMAZON_NIMBLE_STUDIO aws:Arch_Amazon-Nimble-Studio
AWS_CLOUD_DIGITAL_INTERFACE aws:Res_AWS-Cloud-Digital-Interface
AWS_ELEMENTAL_APPLIANCES_SOFTWARE aws:Arch_AWS-Elemental-Appliances-&-Software
AWS_ELEMENTAL_CONDUCTOR aws:Arch_AWS-Elemental-Conductor
AWS_ELEMENTAL_DELTA aws:Arch_AWS-Elemental-Delta
AWS_ELEMENTAL_LINK aws:Arch_AWS-Elemental-Link
AWS_ELEMENTAL_LIVE aws:Arch_AWS-Elemental-Live
AWS_ELEMENTAL_MEDIA_CONNECT aws:Arch_AWS-Elemental-MediaConnect
AWS_ELEMENTAL_MEDIA_CONVERT aws:Arch_AWS-Elemental-MediaConvert
AWS_ELEMENTAL_MEDIA_LIVE aws:Arch_AWS-Elemental-MediaLive
AWS_ELEMENTAL_MEDIA_PACKAGE aws:Arch_AWS-Elemental-MediaPackage
AWS_ELEMENTAL_MEDIA_STORE aws:Arch_AWS-Elemental-MediaStore
AWS_ELEMENTAL_MEDIA_TRAILOR aws:Arch_AWS-Elemental-MediaTailor
AWS_ELEMENTAL_SERVER aws:Arch_AWS-Elemental-Server
`,
    },
    AWS_MEDIA_MIGRATION_TRANSFER: {
      dark: '#055F4E',
      colour: '#56C0A7',
      icons: `
AWS_APPLICATION_DISCOVERY_SERVICE aws:Arch_AWS-Application-Discovery-Service
AWS_APPLICATION_MIGRATION_SERVICE aws:Arch_CloudEndure-Migration
AWS_DATASYNC aws:Arch_AWS-DataSync
AWS_DATASYNC_AGENT aws:Res_AWS-Datasync_Agent
AWS_MAINFRAME_MODERNIZATION aws23:ArchitectureAWSMainframeModernization | title=Arch_AWS-Mainframe-Modernization
AWS_MAINFRAME_MODERNIZATION_ANALYZER aws23:ResourceAWSMainframeModernizationAnalyzer | title=Migration-and-Transfer/Res_AWS-Mainframe-Modernization_Analyzer
AWS_MAINFRAME_MODERNIZATION_COMPILER aws23:ResourceAWSMainframeModernizationCompiler | title=Migration-and-Transfer/Res_AWS-Mainframe-Modernization_Compiler
AWS_MAINFRAME_MODERNIZATION_CONVERTER aws23:ResourceAWSMainframeModernizationConverter | title=Migration-and-Transfer/Res_AWS-Mainframe-Modernization_Converter
AWS_MAINFRAME_MODERNIZATION_DEVELOPER aws23:ResourceAWSMainframeModernizationDeveloper | title=Migration-and-Transfer/Res_AWS-Mainframe-Modernization_Developer
AWS_MAINFRAME_MODERNIZATION_RUNTIME aws23:ResourceAWSMainframeModernizationRuntime | title=Migration-and-Transfer/Res_AWS-Mainframe-Modernization_Runtime
AWS_MIGRATION_EVALUATOR aws:Arch_AWS-Migration-Evaluator
AWS_MIGRATION_HUB aws:Arch_AWS-Migration-Hub
AWS_MIGRATION_HUB_REFACTOR_SPACES_APP aws23:ResourceAWSMigrationHubRefactorSpacesApplications | title=Migration-and-Transfer/Res_Icon-AWS-Migration-Hub_Refactor-Spaces-Applications
AWS_MIGRATION_HUB_REFACTOR_SPACES_ENV aws23:ResourceAWSMigrationHubRefactorSpacesEnvironments | title=Migration-and-Transfer/Res_Icon-AWS-Migration-Hub_Refactor-Spaces-Environments
AWS_MIGRATION_HUB_REFACTOR_SPACES_SERVICES aws23:ResourceAWSMigrationHubRefactorSpacesServices | title=Migration-and-Transfer/Res_Icon-AWS-Migration-Hub_Refactor-Spaces-Services
AWS_SERVER_MIGRATION_SERVICE aws:Arch_AWS-Server-Migration-Service
AWS_TRANSFER_FAMILY aws:Arch_AWS-Transfer-Family
AWS_TRANSFER_FAMILY_FTP aws:Res_AWS-Transfer-Family_AWS-FTP
AWS_TRANSFER_FAMILY_FTPS aws:Res_AWS-Transfer-Family_AWS-FTPS
AWS_TRANSFER_FAMILY_SFTP aws:Res_AWS-Transfer-Family_AWS-SFTP
`,
    },
    AWS_NETWORKING_CONTENT_DELIVERY: {
      dark: '#4D27A8',
      colour: '#A166FF',
      icons: `
AMAZON_CLOUD_DIRECTORY1 aws:Arch_Amazon-Cloud-Directory
AMAZON_CLOUDFRONT aws:Arch_Amazon-CloudFront
AMAZON_CLOUDFRONT_DOWNDLOAD_DISTRIBUTION aws:Res_Amazon-CloudFront_Download-Distribution
AMAZON_CLOUDFRONT_EDGE_LOCATION aws:Res_Amazon-CloudFront_Edge-Location
AMAZON_CLOUDFRONT_FUNCTIONS aws:Res_Amazon-CloudFront_Functions
AMAZON_CLOUDFONT_STREAMIN_DISTRIBUTION aws:Res_Amazon-CloudFront_Streaming-Distribution
AMAZON_ROUTE_53 aws:Arch_Amazon-Route-53
AMAZON_ROUTE_53_APP_RECOVERY_CTL aws23:ResourceAmazonRoute53Route53ApplicationRecoveryController | title=Networking-Content-Delivery/Res_Amazon-Route-53_App-Recovery-Control
AMAZON_ROUTE_53_READINESS_CHECKS aws23:ResourceAmazonRoute53ReadinessChecks | title=Networking-Content-Delivery/Res_Amazon-Route-53_Readiness-Checks
AMAZON_ROUTE_53_RESOLVER aws:Res_Amazon-Route-53_Resolver
AMAZON_ROUTE_53_RESOLVER_DNS_FIREWALL aws:Res_Amazon-Route-53_Resolver-DNS-Firewall
AMAZON_ROUTE_53_RESOLVER_QUERY_LOGGING aws:Res_Amazon-Route-53_Resolver-Query-Logging
AMAZON_ROUTE_53_ROUTE_TABLE aws:Res_Amazon-Route-53_Route-Table
AMAZON_ROUTE_53_ROUTING_CONTROLS aws23:ResourceAmazonRoute53RoutingControls | title=Networking-Content-Delivery/Res_Amazon-Route-53_Routing-Controls
AMAZON_ROUTE_53_HOSTED_ZONE aws:Res_Amazon-Route-53-Hosted-Zone
AMAZON_VIRTUAL_PRIVATE_CLOUD aws:Arch_Amazon-Virtual-Private-Cloud
AMAZON_VPC_CARRIER_GATEWAY aws:Res_Amazon-VPC_Carrier-Gateway
AMAZON_VPC_CUSTOMER_GATEWAY aws:Res_Amazon-VPC_Customer-Gateway
AMAZON_VPC_ELASTIC_NET_ADAPTER aws:Res_Amazon-VPC_Elastic-Network-Adapter
AMAZON_VPC_ELASTIC_NET_INTERFACE aws:Res_Amazon-VPC_Elastic-Network-Interface
AMAZON_VPC_ENDPOINTS aws:Res_Amazon-VPC_Endpoints
AMAZON_VPC_FLOW_LOGS aws:Res_Amazon-VPC_Flow-Logs
AMAZON_VPC_INTERNET_GATEWAY aws:Res_Amazon-VPC_Internet-Gateway
AMAZON_VPC_NAT_GATEWAY aws:Res_Amazon-VPC_NAT-Gateway
AMAZON_VPC_NET_ACCESS_ANALYZER aws23:ResourceAmazonVPCNetworkAccessAnalyzer | title=Networking-Content-Delivery/Res_Amazon-VPC_Network-Access-Analyzer
AMAZON_VPC_NETWORK_ACCESS_CONTROL_LIST aws:Res_Amazon-VPC_Network-Access-Control-List
AMAZON_VPC_PEERING_CONNECTION aws:Res_Amazon-VPC_Peering-Connection
AMAZON_VPC_REACHABILITY_ANALYZER aws:Res_Amazon-VPC_Reachability-Analyzer
AMAZON_VPC_ROUTER aws:Res_Amazon-VPC_Router
AMAZON_VPC_TRAFFIC_MIRRORING aws:Res_Amazon-VPC_Traffic-Mirroring
AMAZON_VPC_VPN_CONN aws:Res_Amazon-VPC_VPN-Connection
AMAZON_VPC_VPN_GATEWAY aws:Res_Amazon-VPC_VPN-Gateway
AWS_APP_MESH aws:Arch_AWS-App-Mesh
AWS_APP_MESH_MESH aws:Res_AWS-App-Mesh_Mesh
AWS_APP_MESH_VITUAL_GATEWAY aws:Res_AWS-App-Mesh_Virtual-Gateway
AWS_APP_MESH_VITUAL_NODE aws:Res_AWS-App-Mesh_Virtual-Node
AWS_APP_MESH_VIRTUAL_ROUTER aws:Res_AWS-App-Mesh_Virtual-Router
AWS_APP_MESH_VIRTUAL_SERVICE aws:Res_AWS-App-Mesh_Virtual-Service
AWS_CLIENT_VPN aws:Arch_AWS-Client-VPN
AWS_CLOUD_MAP aws:Arch_AWS-Cloud-Map
AWS_CLOUD_MAP_NAMESPACE aws:Res_AWS-Cloud-Map_Namespace
AWS_CLOUD_MAP_RESOURCE aws:Res_AWS-Cloud-Map_Resource
AWS_CLOUD_MAP_SERVICE aws:Res_AWS-Cloud-Map_Service
AWS_CLOUD_WAN aws23:ArchitectureAWSCloudWAN | title=Arch_AWS-Cloud-WAN
AWS_CLOUD_WAN_CORE_NETWORK_EDGE aws23:ResourceAWSCloudWANCoreNetworkEdge | title=Networking-Content-Delivery/Res_AWS-Cloud-WAN_Core-Network-Edge
AWS_CLOUD_WAN_SEGMENT_NETWORK aws23:ResourceAWSCloudWANSegmentNetwork | title=Networking-Content-Delivery/Res_AWS-Cloud-WAN_Segment-Network
AWS_CLOUD_WAN_VIRTUAL_POP carbon:point-of-presence 1 1 46 | title=Networking-Content-Delivery/Res_AWS-Cloud-WAN_Virtual-POP
AWS_DIRECT_CONNECT aws:Arch_AWS-Direct-Connect
AWS_DIRECT_CONNECT_GATEWAY aws:Res_AWS-Direct-Connect_Gateway
AWS_GLOBAL_ACCELERATOR aws:Arch_AWS-Global-Accelerator
AWS_PRIVATE_5G aws23:ArchitectureAWSPrivate5G | title=Arch_AWS-Private-5G
AWS_PRIVATE_LINK aws:Arch_AWS-PrivateLink
AWS_SITE_TO_SITE_VPN aws:Arch_AWS-Site-to-Site-VPN
AWS_TRANSIT_GATEWAY aws:Arch_AWS-Transit-Gateway
AWS_TRANSIT_GATEWAY_ATTACHEMENT aws23:ResourceAWSTransitGatewayAttachment | title=Networking-Content-Delivery/Res_AWS-Transit-Gateway-Attachment
ELASTIC_LOAD_BALANCING aws:Arch_Elastic-Load-Balancing
ELASTIC_LOAD_BALANCING_APPLICATION_LOAD_BALANCER aws:Res_Elastic-Load-Balancing_Application-Load-Balancer
ELASTIC_LOAD_BALANCING_CLASSIC_LOAD_BALANCER aws:Res_Elastic-Load-Balancing_Classic-Load-Balancer
ELASTIC_LOAD_BALANCING_GATEWAY_LOAD_BALANCER aws:Res_Elastic-Load-Balancing_Gateway-Load-Balancer
ELASTIC_LOAD_BALANCING_NET_LOAD_BALANCER aws:Res_Elastic-Load-Balancing_Network-Load-Balancer
`,
    },
    AWS_QUANTUM_TECHNOLOGIES: {
      dark: '#C8511B',
      colour: '#FF9900',
      icons: `
AMAZON_BRAKET aws:Arch_Amazon-Braket
AMAZON_BRAKET_CHANDELIER aws:Res_Amazon-Braket_Chandelier
AMAZON_BRAKET_CHIP aws:Res_Amazon-Braket_Chip
AMAZON_BRAKET_EMBEDDED_SIMULATOR aws23:ResourceAmazonBraketEmbeddedSimulator | title=Quantum-Technologies/Res_Amazon-Braket_Embedded-Simulator
AMAZON_BRAKET_MNT_SIMULATOR aws23:ResourceAmazonBraketManagedSimulator | title=Quantum-Technologies/Res_Amazon-Braket_Managed-Simulator
AMAZON_BRAKET_NOISE_SIMULATOR aws:Res_Amazon-Braket_Noise-Simulator
AMAZON_BRAKET_QPU aws:Res_Amazon-Braket_QPU
AMAZON_BRAKET_SIMULATOR aws:Res_Amazon-Braket_Simulator
AMAZON_BRAKET_SIMULATOR1 aws:Res_Amazon-Braket_Simulator-1
AMAZON_BRAKET_SIMULATOR2 aws:Res_Amazon-Braket_Simulator-2
AMAZON_BRAKET_SIMULATOR3 aws:Res_Amazon-Braket_Simulator-3
AMAZON_BRAKET_SIMULATOR4 aws:Res_Amazon-Braket_Simulator-4
AMAZON_BRAKET_STATE_VECTOR aws:Res_Amazon-Braket_State-Vector
AMAZON_BRAKET_TENSOR_NETWORK aws:Res_Amazon-Braket_Tensor-Network
`,
    },
    AWS_ROBOTICS: {
      dark: '#BD0816',
      colour: '#FF5252',
      icons: `
AWS_ROBOMAKER aws:Arch_AWS-RoboMaker
AWS_ROBOMAKER_CLOUD_EXT_ROS aws:Res_AWS-RoboMaker_Cloud-Extensions-ROS
AWS_ROBOMAKER_DEV_ENV aws:Res_AWS-RoboMaker_Development-Environment
AWS_ROBOMAKER_FLEET_MNT aws:Res_AWS-RoboMaker_Fleet-Management
AWS_ROBOMAKER_SIMULATION aws:Res_AWS-RoboMaker_Simulation
`,
    },
    AWS_STATELLITE: {
      dark: '#2E27AD',
      colour: '#527FFF',
      icons: `
AWS_GROUND_STATION aws:Arch_AWS-Ground-Station
`,
    },
    AWS_SECURITY_IDENTITY_COMPLIANCE: {
      dark: '#BD0816',
      colour: '#FF5252',
      icons: `
AMAZON_CLOUD_DIRECTORY aws:Arch_Amazon-Cloud-Directory
AMAZON_COGNITO aws:Arch_Amazon-Cognito
AMAZON_DETECTIVE aws:Arch_Amazon-Detective
AMAZON_GUARDDUTY aws:Arch_Amazon-GuardDuty
AMAZON_INSPECTOR aws:Arch_Amazon-Inspector
AMAZON_INSPECTOR_AGENT aws:Res_Amazon-Inspector_Agent
AMAZON_MACIE aws:Arch_Amazon-Macie
AWS_ARTIFACT aws:Arch_AWS-Artifact
AWS_AUDIT_MANAGER aws:Arch_AWS-Audit-Manager
AWS_CERT_MANAGER aws:Arch_AWS-Certificate-Manager
AWS_CERT_MANAGER_CERT_AUTH aws:Res_AWS-Certificate-Manager_Certificate-Authority
AWS_CLOUDHSM aws:Arch_AWS-CloudHSM
AWS_DIRECTORY_SERVICE aws:Arch_AWS-Directory-Service
AWS_DIRECTORY_SERVICE_AD_CONNECTOR aws:Res_AWS-Directory-Service_AD-Connector
AWS_DIRECTORY_SERVICE_MNT_MICROSOFT_AD aws:Res_AWS-Directory-Service_AWS-Managed-Microsoft-AD
AWS_DIRECTORY_SERVICE_SIMPLE_AD aws:Res_AWS-Directory-Service_Simple-AD
AWS_FIREWALL_MANAGER aws:Arch_AWS-Firewall-Manager
AWS_IMA_ID_CENTER aws23:ArchitectureAWSIAMIdentityCenter | title=Arch_AWS-IAM-Identity-Center
AWS_ID_ACCESS_MNT_ADD_ON aws:Res_AWS-Identity-Access-Management_Add-on
AWS_ID_ACCESS_MNT_AWS_STS aws:Res_AWS-Identity-Access-Management_AWS-STS
AWS_ID_ACCESS_MNT_AWS_STS_ALTERNATE aws:Res_AWS-Identity-Access-Management_AWS-STS-Alternate
AWS_ID_ACCESS_MNT_DATA_ENCRYPTION_KEY aws:Res_AWS-Identity-Access-Management_Data-Encryption-Key
AWS_ID_ACCESS_MNT_ENCRYPTED_DATA aws:Res_AWS-Identity-Access-Management_Encrypted-Data
AWS_ID_ACCESS_MNT_IAM_ACCESS_ANALYZER aws:Res_AWS-Identity-Access-Management_AWS-IAM-Access-Analyzer
AWS_ID_ACCESS_MANAGEMENT_IAM_ROLES_ANYWHERE aws23:ResourceAWSIdentityAccessManagementIAMRolesAnywhere | title=Security-Identity-Compliance/Res_AWS-Identity-and-Access-Management_IAM-Roles-Anywhere
AWS_ID_ACCESS_MNT_LONG_TERM_SECURITY_CREDENTIAL aws:Res_AWS-Identity-Access-Management_Long-Term-Security-Credential
AWS_ID_ACCESS_MNT_MFA_TOKEN aws:Res_AWS-Identity-Access-Management_MFA-Token
AWS_ID_ACCESS_MNT_PERMISSIONS aws:Res_AWS-Identity-Access-Management_Permissions
AWS_ID_ACCESS_MNT_ROLE aws:Res_AWS-Identity-Access-Management_Role
AWS_ID_ACCESS_MNT_TEMP_SECURITY_CREDENTIAL aws:Res_AWS-Identity-Access-Management_Temporary-Security-Credential
AWS_ID_AND_ACCESS_MNT aws:Arch_AWS-Identity-and-Access-Management
AWS_KEY_MNT_SERVICE aws:Arch_AWS-Key-Management-Service
AWS_NETWORK_FIREWALL aws:Arch_AWS-Network-Firewall
AWS_NETWORK_FIREWALL_ENDPOINTS aws:Res_AWS-Network-Firewall_Endpoints
AWS_RESOURCE_ACCESS_MANAGER aws:Arch_AWS-Resource-Access-Manager
AWS_SECRETS_MANAGER aws:Arch_AWS-Secrets-Manager
AWS_SECURITY_HUB aws:Arch_AWS-Security-Hub
AWS_SECURITY_HUB_FINDING aws:Res_AWS-Security-Hub_Finding
AWS_SHIELD1 aws:Arch_AWS-Shield
AWS_SHIELD_AWS_SHIELD_ADVANCED aws:Res_AWS-Shield_AWS-Shield-Advanced
AWS_SIGNER aws:Arch_AWS-Signer
AWS_WAF aws:Arch_AWS-WAF
AWS_WAF_BAD_BOT aws:Res_AWS-WAF_Bad-Bot
AWS_WAF_BOT aws:Res_AWS-WAF_Bot
AWS_WAF_BOT_CONTROL aws:Res_AWS-WAF_Bot-Control
AWS_WAF_FILTERING_RULE aws:Res_AWS-WAF_Filtering-Rule
AWS_WAF_LABELS aws:Res_AWS-WAF_Labels
AWS_WAF_MNG_RULE aws:Res_AWS-WAF_Managed-Rule
AWS_WAF_RULE aws:Res_AWS-WAF_Rule
`,
    },
    AWS_STORAGE: {
      dark: '#1B660F',
      colour: '#6CAE3E',
      icons: `
AMAZON_EFS aws23:ArchitectureAmazonEFS | title=Arch_Amazon-EFS
AMAZON_ELASTIC_BLOCK_STORE aws:Arch_Amazon-Elastic-Block-Store
AMAZON_ELASTIC_BLOCK_STORE_AMAZON_DATA_LIFECYCLE_MANAGER aws:Res_Amazon-Elastic-Block-Store_Amazon-Data-Lifecycle-Manager
AMAZON_ELASTIC_BLOCK_STORE_MULTI_VOLUMES aws:Res_Amazon-Elastic-Block-Store_Multiple-Volumes
AMAZON_ELASTIC_BLOCK_STORE_SNAPSHOT aws:Res_Amazon-Elastic-Block-Store_Snapshot
AMAZON_ELASTIC_BLOCK_STORE_VOLUME aws:Res_Amazon-Elastic-Block-Store_Volume
AMAZON_ELASTIC_BLOCK_STORE_VOLUME_GP3 aws:Res_Amazon-Elastic-Block-Store_Volume-gp3
AMAZON_ELASTIC_FILE_SYS_FILE_SYS aws:Res_Amazon-Elastic-File-System_File-System
AMAZON_ELASTIC_FILE_SYSTEM_INTELLIGENT_TIERING aws23:ResourceAmazonElasticFileSystemEFSIntelligentTiering | title=Storage/Res_Amazon-Elastic-File-System_Intelligent-Tiering
AMAZON_ELASTIC_FILE_SYSTEM_ONE_ZONE aws:Res_Amazon-Elastic-File-System_One-Zone
AMAZON_ELASTIC_FILE_SYS_ONE_ZONE_INFREQUENT_ACCESS aws:Res_Amazon-Elastic-File-System_One-Zone-Infrequent-Access
AMAZON_ELASTIC_FILE_SYSTEM_STD aws:Res_Amazon-Elastic-File-System_Standard
AMAZON_ELASTIC_FILE_SYSTEM_STD_INFREQUENT_ACCESS aws:Res_Amazon-Elastic-File-System_Standard-Infrequent-Access
AMAZON_FSX aws:Arch_Amazon-FSx
AMAZON_FSX_FOR_LUSTRE aws:Arch_Amazon-FSx-for-Lustre
AMAZON_FSX_FOR_NETAPP_ONTAP aws23:ArchitectureAmazonFSxforNetAppONTAP | title=Arch_Amazon-FSx-for-NetApp-ONTAP
AMAZON_FSX_FOR_OPENZFS aws23:ArchitectureAmazonFSxforOpenZFS | title=Arch_Amazon-FSx-for-OpenZFS
AMAZON_FSX_FOR_WFS aws:Arch_Amazon-FSx-for-Windows-File-Server
AMAZON_S3_ON_OUTPOSTS aws23:ArchitectureAmazonS3onOutposts | title=Arch_Amazon-S3-on-Outposts
AMAZON_SIMPLE_STORAGE_SERVICE aws:Arch_Amazon-Simple-Storage-Service
AMAZON_S_S_S_BUCKET aws:Res_Amazon-Simple-Storage-Service_Bucket
AMAZON_S_S_S_BUCKET_WITH_OBJECTS aws:Res_Amazon-Simple-Storage-Service_Bucket-With-Objects
AMAZON_S_S_S_GENERAL_ACCESS_POINTS aws:Res_Amazon-Simple-Storage-Service_General-Access-Points
AMAZON_SIMPLE_STORAGE_SERVICE_OBJECT aws:Res_Amazon-Simple-Storage-Service_Object
AMAZON_S_S_S_S3_GLACIER_DEEP_ARCHIVE aws:Res_Amazon-Simple-Storage-Service_S3-Glacier-Deep-Archive
AMAZON_S_S_S_S3_GLACIER_FLEXIBLE_RETRIEVAL aws23:ResourceAmazonSimpleStorageServiceS3GlacierFlexibleRetrieval | title=Storage/Res_Amazon-Simple-Storage-Service_S3-Glacier-Flexible-Retrieval
AMAZON_S_S_S_S3_GLACIER_INSTANT_RETRIEVAL aws23:ResourceAmazonSimpleStorageServiceS3GlacierInstantRetrieval | title=Storage/Res_Amazon-Simple-Storage-Service_S3-Glacier-Instant-Retrieval
AMAZON_S_S_S_S3_INTELLIGENT_TIERING aws:Res_Amazon-Simple-Storage-Service_S3-Intelligent-Tiering
AMAZON_S_S_S_S3_OBJECT_LAMBDA aws:Res_Amazon-Simple-Storage-Service_S3-Object-Lambda
AMAZON_S_S_S_S3_OBJ_LAMBDA_ACCESS_POINTS aws:Res_Amazon-Simple-Storage-Service_S3-Object-Lambda-Access-Points
AMAZON_S_S_SERVICE_S3_ONE_ZONE_IA aws:Res_Amazon-Simple-Storage-Service_S3-One-Zone-IA
AMAZON_S_S_SERVICE_S3_ON_OUTPOSTS aws:Res_Amazon-Simple-Storage-Service_S3-On-Outposts
AMZON_S_S_SERVICE_S3_REPLICATION aws:Res_Amazon-Simple-Storage-Service_S3-Replication
AMAZON_S_S_SERVICE_S3_REPLICATION_TIME_CTL aws:Res_Amazon-Simple-Storage-Service_S3-Replication-Time-Control
AMAZON_S_S_SERVICE_S3_STD aws:Res_Amazon-Simple-Storage-Service_S3-Standard | text:S3 20.5 34 8.5 | title=Storage/Res_Amazon-Simple-Storage-Service_S3-Standard
AMAZON_S_S_SERVICE_S3_STANDARD_IA aws:Res_Amazon-Simple-Storage-Service_S3-Standard-IA
AMAZON_S_S_SERVICE_S3_STORAGE_LENS aws:Res_Amazon-Simple-Storage-Service_S3-Storage-Lens
AMAZON_S_S_SERVICE_VPC_ACCESS_POINTS aws:Res_Amazon-Simple-Storage-Service_VPC-Access-Points
AMAZON_SIMPLE_STORAGE_SERVICE_GLACIER aws:Arch_Amazon-Simple-Storage-Service-Glacier
AMAZON_SIMPLE_STORAGE_SERVICE_GLACIER_ARCHIVE aws:Res_Amazon-Simple-Storage-Service-Glacier_Archive
AMAZON_SIMPLE_STORAGE_SERVICE_GLACIER_VAULT aws:Res_Amazon-Simple-Storage-Service-Glacier_Vault
AWS_BACKUP aws:Arch_AWS-Backup
AWS_BACKUP_FOR_FSX_NETAPP_ONTAP aws23:ResourceAWSBackupAWSBackupsupportforAmazonFSxforNetAppONTAP | title=Storage/Res_AWS-Backup-for-FSx-NetApp-ONTAP
AWS_BACKUP_SUPPORT_AMAZON_S3 aws23:ResourceAWSBackupAWSBackupsupportforAmazonS3 | title=Storage/Res_AWS-Backup_Support-Amazon-S3
AWS_BACKUP_SUPPORT_VMWARE_WORKLOADS aws23:ResourceAWSBackupAWSBackupSupportforVMwareWorkloads | title=Storage/Res_AWS-Backup_Support-VMware-Workloads
AWS_BACKUP_PLAN aws:Res_AWS-Backup_Backup-Plan
AWS_BACKUP_RESTORE aws:Res_AWS-Backup_Backup-Restore
AWS_BACKUP_BACKUP_VAULT aws:Res_AWS-Backup_Backup-Vault
AWS_BACKUP_COMPLIANCE_REPORTING aws:Res_AWS-Backup_Compliance-Reporting
AWS_BACKUP_COMPUTE aws23:ResourceAWSBackupCompute | title=Storage/Res_AWS-Backup_Compute
AWS_BACKUP_DATABASE aws23:ResourceAWSBackupDatabase | title=Storage/Res_AWS-Backup_Database
AWS_BACKUP_GATEWAY aws23:ResourceAWSBackupGateway | title=Storage/Res_AWS-Backup_Gateway
AWS_BACKUP_RECOVERY_POINT_OBJECTIVE aws:Res_AWS-Backup_Recovery-Point-Objective
AWS_BACKUP_RECOVERY_TIME_OBJECTIVE aws:Res_AWS-Backup_Recovery-Time-Objective
AWS_BACKUP_STORAGE aws23:ResourceAWSBackupStorage | title=Storage/Res_AWS-Backup_Storage
AWS_BACKUP_VIRTUAL_MACHINE aws23:ResourceAWSBackupVirtualMachine | title=Storage/Res_AWS-Backup_Virtual-Machine
AWS_BACKUP_VIRTUAL_MACHINE_MONITOR aws23:ResourceAWSBackupVirtualMachineMonitor | title=Storage/Res_AWS-Backup_Virtual-Machine-Monitor
AWS_SNOWBALL aws:Arch_AWS-Snowball
AWS_SNOWBALL_IMPORT_EXPORT aws:Res_AWS-Snowball_Snowball-Import-Export
AWS_SNOWBALL_EDGE aws:Arch_AWS-Snowball-Edge
AWS_SNOWCONE aws:Arch_AWS-Snowcone
AWS_SNOW_MOBILE aws:Arch_AWS-Snowmobile
AWS_STORAGE_GATEWAY aws:Arch_AWS-Storage-Gateway
AWS_STORAGE_GATEWAY_AMAZON_FSX_FILE_GATEWAY aws:Res_AWS-Storage-Gateway_Amazon-FSx-File-Gateway
AWS_STORAGE_GATEWAY_AMAZON_S3_FILE_GATEWAY aws:Res_AWS-Storage-Gateway_Amazon-S3-File-Gateway
AWS_STORAGE_GATEWAY_CACHED_VOLUME aws:Res_AWS-Storage-Gateway_Cached-Volume
AWS_STORAGE_GATEWAY_FILE_GATEWAY aws:Res_AWS-Storage-Gateway_File-Gateway
AWS_STORRAGE_GATEWAY_NONCACHED_VOLUME aws:Res_AWS-Storage-Gateway_Non-Cached-Volume
AWS_STORAGE_GATEWAY_TAPE_GATEWAY aws:Res_AWS-Storage-Gateway_Tape-Gateway
AWS_STORAGE_GATEWAY_VIRTUAL_TAPE_LIBRARY aws:Res_AWS-Storage-Gateway_Virtual-Tape-Library
AWS_STORAGE_GATEWAY_VOLUME_GATEWAY aws:Res_AWS-Storage-Gateway_Volume-Gateway
CLOUDENDURE_DISASTER_RECOVERY aws:Arch_CloudEndure-Disaster-Recovery
`,
    },
    AWS_VR_AR: {
      dark: '#B0084D',
      colour: '#FF4F8B',
      icons: `
AMAZON_SUMERIAN aws:Arch_Amazon-Sumerian
`,
    },
  },
}
