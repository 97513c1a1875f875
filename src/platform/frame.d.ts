/** The text of frame.js, for documents that are shown from memory. */
declare const source: string;
export default source;
