export * from './all';
// The older form of importing; it bundles every constant.
export * as AppConstants from './all';
