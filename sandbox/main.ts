import { startSandbox } from './server.ts';

const { PORT = '4700', WEB_ROOT = 'dist/web' } = process.env;
const { url, close } = await startSandbox({ port: Number(PORT), webRoot: WEB_ROOT });
console.log(url);
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, async () => {
    await close();
    process.exit(0);
  });
}
