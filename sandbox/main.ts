/*
 * Starts the sandbox server on a free port, prints its URL, and closes it on SIGINT or SIGTERM
 * before exiting.
 */
import { getFreePort } from './port.ts';
import { startSandbox } from './server.ts';

const { WEB_ROOT = 'dist/web' } = process.env;
const { url, close } = await startSandbox({ port: await getFreePort(), webRoot: WEB_ROOT });
console.log(url);
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, async () => {
    await close();
    process.exit(0);
  });
}
