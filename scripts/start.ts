import { freePort } from '../sandbox/port.ts';
import { startSandbox } from '../sandbox/server.ts';
import { buildWeb } from './build.ts';

const port = await freePort();
console.log('Building the app for the browser …');
const { ok, output } = await buildWeb();
if (!ok) {
  console.error(output);
  process.exit(1);
}
const { url, close } = await startSandbox({ port, webRoot: 'dist/web' });
console.log(`Vornix is ready: ${url}`);
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, async () => {
    await close();
    process.exit(0);
  });
}
