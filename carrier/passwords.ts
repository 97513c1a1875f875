/*
 * Keeps a password as "salt:digest" in hex, and checks one by computing the digest again with the
 * kept salt.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** What is kept of a password. */
export function hashed(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${digest(password, salt).toString('hex')}`;
}

export function matches(password: string, hash: string): boolean {
  const [salt, expected] = hash.split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(digest(password, salt), expected);
}

/**
 * Cost and length aren't stored with the hash, so after a change to either, hashes made before no
 * longer match.
 */
const digest = (password: string, salt: Buffer) => scryptSync(password, salt, 32, { cost: 4096 });
