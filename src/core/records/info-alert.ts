/** A message of the user's country, shown on the home page. */
export interface InfoAlert {
  message: string;
  seq: string | number;
}
