const LONGEST = 120;

/** A name from outside as the name of a file in the folder it is meant for, on every system. */
export function safeFileName(name: string): string {
  const safe = name
    .normalize('NFC')
    .replace(/[\p{C}/\\:*?"<>|]+/gu, '_')
    .replace(/^[\s.]+|[\s.]+$/g, '');
  const ending = /\.\w{1,8}$/.exec(safe)?.[0] ?? '';
  return safe.slice(0, safe.length - ending.length).slice(0, LONGEST) + ending || 'document';
}
