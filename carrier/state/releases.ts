import app from '../../package.json' with { type: 'json' };
import { kept } from './state.ts';

export interface Release {
  version: string;
  /** Whether older versions must be replaced, may be, or need not. */
  updateType: 'M' | 'O' | 'N';
  /** The oldest operating system that it runs on. */
  minOSSupVer: string;
}

/** The newest release in the stores: the app that is served, unless somebody announces another. */
export const newestRelease = kept((): Release => ({ version: app.version, updateType: 'N', minOSSupVer: '10' }));

export function announceUpdate(release: Release, updateType: Release['updateType']): void {
  const [major] = release.version.split('.');
  Object.assign(release, { version: `${Number(major) + 1}.0.0`, updateType });
}
