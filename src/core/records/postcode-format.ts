/** One of the forms that postcodes of a country have. */
export interface PostcodeFormat {
  CtryCd: string;
  CtryNm?: string;
  /** A character for each position of the postcode, a blank where it has one. */
  ZipFmtCd: string;
  /** The format is tried for postcodes that are at least this long. */
  SgnfChar?: string;
  Nind?: string;
  RmtAreaSChrgMtchSgndChar?: string;
}
