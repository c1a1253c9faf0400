import { freePort } from './port.ts';
import { startSandbox } from './server.ts';

const { WEB_ROOT = 'dist/web' } = process.env;
const { url, close } = await startSandbox({ port: await freePort(), webRoot: WEB_ROOT });
console.log(url);
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, async () => {
    await close();
    process.exit(0);
  });
}
