import { Exchange } from './http-client-service';

/** The request with the headers that tell every cache on its way to ask the server. */
export function addHeaderNoCache(exchange: Exchange): Exchange {
  const noCache = {
    'Cache-Control': 'no-cache',
    Pragma: 'no-cache',
    Expires: 'Sat, 01 Jan 2000 00:00:00 GMT',
  };
  return { ...exchange, headers: { ...exchange.headers, ...noCache } };
}
