/** What stands in the link of the e-mail that confirms an address. The token goes back to the backend as it came. */
export function readVerificationLink(link: string): { token: string; langCd?: string } | undefined {
  const [, token] = /[?&]tkn=([^&#]+)/.exec(link) ?? [];
  const [, langCd] = /[?&]lang=([^&#]+)/.exec(link) ?? [];
  return token ? { token, langCd } : undefined;
}
