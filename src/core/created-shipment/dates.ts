/** From "YYYY-MM-DD" to "DD/MM/YYYY". */
export function setShipmentDates(text = ''): string {
  return text.split('-').reverse().join('/');
}
