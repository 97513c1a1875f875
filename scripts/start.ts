/*
 * Builds the app first, then runs the carrier in this process.
 */
import { buildApp } from './build.ts';

await buildApp();
await import('../carrier/main.ts');
