/*
 * Builds the web app, serves it through the sandbox on a free port and prints its addresses, then
 * keeps serving until a signal closes it.
 */
import { networkInterfaces } from 'node:os';
import { getFreePort } from '../sandbox/port.ts';
import { startSandbox } from '../sandbox/server.ts';
import { buildWeb } from './build.ts';

const port = await getFreePort();
console.log('Building the app for the browser …');
const { ok, output } = await buildWeb();
// Stops before the sandbox starts, so there is nothing to close yet.
if (!ok) {
  console.error(output);
  process.exit(1);
}
const { url, close } = await startSandbox({ port, webRoot: 'dist/web' });
console.log(`Vornix is ready: ${url}`);
// The websites need subdomains: nip.io resolves "www.vornix.192.168.1.5.nip.io" to the IP address in the name.
const forPhones = Object.values(networkInterfaces())
  .flatMap((found = []) => found)
  .filter(({ family, internal }) => family === 'IPv4' && !internal)
  .map(({ address }) => url.replace('localhost', `${address}.nip.io`));
if (forPhones.length) console.log(`On a phone in the same network: ${forPhones.join(' or ')}`);
// Handling these signals turns off Node's default exit, so the handler has to exit itself.
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, async () => {
    await close();
    process.exit(0);
  });
}
