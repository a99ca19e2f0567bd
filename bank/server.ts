import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { areas } from './areas.ts';
import { Answer, Refusal } from './bank.ts';
import type { Bank, Message } from './bank.ts';
import type { Call } from './core/area.ts';
import { authorise } from './core/logins.ts';
import { Router } from './core/router.ts';
import { openBank } from './open-bank.ts';

interface Options {
  port?: number;
  /** A built app to serve beside the bank. */
  app?: string;
  onMessage?: (message: Message) => void;
}

/** A running bank: its memory, its address, and how to end it. */
export type RunningBank = Bank & { url: string; close(): Promise<void> };

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
};

const router = new Router(areas);

export async function startBank({ port = 0, app, onMessage }: Options = {}): Promise<RunningBank> {
  const bank = openBank();
  bank.onMessage = onMessage;
  const server = createServer((request, response) => void serve(bank, request, response, app));
  await new Promise<void>((started) => server.listen(port, '127.0.0.1', started));

  return Object.assign(bank, {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise<void>((closed) => {
        server.close(() => closed());
        server.closeAllConnections();
      }),
  });
}

async function serve(bank: Bank, request: IncomingMessage, response: ServerResponse, app?: string) {
  const url = new URL(request.url ?? '/', 'http://bank');
  const route = `${request.method} ${url.pathname.replace(/^\/api\//, '')}`;
  const { afterwards, answer, delay, drop } = bank.takeDisturbance(route + url.search) ?? {};
  const done = afterwards && (await answerOf(bank, request, url, app));
  if (delay) {
    await wait(delay);
  }
  if (drop) {
    response.destroy();
    return;
  }
  send(response, answer ?? (done || (await answerOf(bank, request, url, app))));
}

async function answerOf(bank: Bank, request: IncomingMessage, url: URL, app?: string): Promise<Answer> {
  if (request.method === 'OPTIONS') {
    return new Answer(204);
  }
  if (url.pathname === '/bank/messages') {
    return new Answer(200, bank.messages);
  }
  const found = router.find(request.method ?? '', url.pathname);
  if (!found && !url.pathname.startsWith('/api/')) {
    return app ? fileOf(app, url.pathname) : new Answer(404);
  }
  try {
    const authorised = url.pathname.startsWith('/api/rest/corp/') ? authorise(bank, request) : undefined;
    if (authorised instanceof Answer) {
      return authorised;
    }
    if (!found) {
      return new Answer(404, { errorCode: '404', errorText: `No route ${request.method} ${url.pathname}` });
    }
    const answer = await found.handler({
      bank,
      request,
      params: Object.fromEntries(found.params.map(([name, value]) => [name, decodeURIComponent(value)])),
      query: url.searchParams,
      body: await bodyOf(request),
      ...authorised,
      company: authorised?.user.companies.find(({ id }) => id === authorised.user.activeCompanyId),
    } as Call);
    return answer instanceof Answer ? answer : new Answer(200, answer ?? {});
  } catch (error) {
    if (error instanceof Refusal) {
      return error.answer;
    }
    if (!request.errored) {
      console.error(error);
    }
    return new Answer(500, { errorCode: '500', errorText: 'Внутренняя ошибка' });
  }
}

async function bodyOf(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) {
    chunks.push(chunk as Buffer);
  }
  const type = request.headers['content-type'] ?? '';
  if (type.startsWith('multipart/')) {
    return new Response(Buffer.concat(chunks), { headers: { 'Content-Type': type } }).formData();
  }
  const text = Buffer.concat(chunks).toString('utf8');
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** A file of the built app; every other address is one of the app's own pages. */
async function fileOf(app: string, path: string): Promise<Answer> {
  const file = extname(path) ? normalize(path) : 'index.html';
  try {
    return new Answer(200, await readFile(join(app, file)), { 'Content-Type': types[extname(file)] ?? '' });
  } catch {
    return new Answer(404);
  }
}

function send(response: ServerResponse, { status, body, headers }: Answer): void {
  const raw = body === undefined || typeof body === 'string' || Buffer.isBuffer(body);
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Cache-Control': 'no-store',
    'Access-Control-Allow-Origin': '*',
    'Access-Control-Allow-Headers': '*, Authorization',
    'Access-Control-Allow-Methods': '*',
    'Access-Control-Expose-Headers': 'WWW-Authenticate, Need-ValidKey',
    ...headers,
  });
  response.end(raw ? body : JSON.stringify(body));
}
