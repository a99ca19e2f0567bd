import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { connect } from 'node:net';
import { constants } from 'node:os';
import { setTimeout } from 'node:timers/promises';
import { startBank } from '../bank/server.ts';

/** The app for development: the stand-in bank and Angular's dev server in front of it. */
const port = Number(process.env['PORT'] ?? 8100);
if (await isAnswering()) {
  console.error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`);
  process.exit(1);
}

const bank = await startBank({ onMessage: ({ to, text }) => console.log(`SMS to ${to}: ${text}`) });
const serve = spawn('ng', ['serve', '--port', `${port}`, '--proxy-config', 'tools/proxy.js'], {
  stdio: 'inherit',
  shell: process.platform === 'win32',
  env: { ...process.env, BANK: bank.url },
});
// A signal to this process alone doesn't reach the dev server.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => serve.kill(signal));
}
// One to npm ends only the shell that npm has started this process with.
if (process.env['npm_lifecycle_event']) {
  const { ppid } = process;
  setInterval(() => process.ppid === ppid || serve.kill(), 500);
}
serve.on('exit', (code, signal) => process.exit(code ?? 128 + constants.signals[signal!]));

// Only after the first build, which takes a while and says much.
while (!(await isAnswering())) {
  await setTimeout(500);
}
console.log(`
  Vornet            http://localhost:${port}
  as on a phone     http://localhost:${port}/?phone=android  or  ?phone=ios
  log in with       ivanova / Vesna2026!  or  petrov / Osen2025!, whose password has expired
  letters to read   smirnova / Leto2026! must read two before she goes on
  SMS of the bank   here, and at http://localhost:${port}/bank/messages
`);

async function isAnswering(): Promise<boolean> {
  const socket = connect(port, 'localhost');
  try {
    await once(socket, 'connect');
    return true;
  } catch {
    return false;
  } finally {
    socket.destroy();
  }
}
