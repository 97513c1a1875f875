/** The labels of one language, as one JSON text. */
export interface LanguageJson {
  langCd: string;
  langLbls: string;
}
