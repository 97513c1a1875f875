// What hits of the usage analytics are named by and carry, beside the modules in `AppConstants`. Import it as a namespace:
// `import * as AnalyticsConstants from '…/analytics-constants'`.
export * from './analytics-actions';
export * from './analytics-context';
