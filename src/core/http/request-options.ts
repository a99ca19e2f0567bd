/** Kinds of request body. */
export enum ContentType {
  Raw,
  JSON,
  FormUrlEncoded,
  MultipartFormData,
  Text,
  Blob,
  Array_buffer,
  TextXml,
}

/** What a caller may say about a request besides its address and body. */
export interface RequestOptionsArgs {
  /** Query parameters. Null and undefined ones are left out. */
  params?: object;
  /** Besides those that every request has. "timeout" isn't sent: it sets the seconds that the request may take. */
  headers?: Record<string, string>;
  /** Locked requests with the same token share one answer, whatever they ask for. */
  token?: string;
  /** Kind of the body; JSON if left out. */
  contentType?: ContentType;
  /** "text" leaves the answer unread, "blob" gives it as a file. */
  responseType?: 'json' | 'text' | 'blob';
  /** Without a connection it fails at once, and no dialog asks for another try: its page can do without it. */
  isQuiet?: boolean;
}
