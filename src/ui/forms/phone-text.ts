/** The digits of a typed or pasted phone number as it stands behind its dialling code: "+32 (0)470 12.34.56" gives "470123456". */
export function phoneText(text: string, dialInNo: string): string {
  const code = dialInNo.replace(/\D/g, '');
  const dialled = text.replace('(0)', '').replace(/[^\d+]/g, '');
  const prefix = code ? [`+${code}`, `00${code}`].find((start) => dialled.startsWith(start)) : undefined;
  return dialled.slice(prefix?.length).replaceAll('+', '');
}
