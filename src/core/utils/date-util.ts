export * from './date-convert';
export * from './date-display';
export * from './date-now';
