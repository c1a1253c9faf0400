import { spawn } from 'node:child_process';
import { startSandbox } from '../sandbox/server.ts';

// The app comes from Expo's own server, which reloads it on every change; the backends stay here.
const port = Number(process.env.PORT ?? 4700);
const { url, close } = await startSandbox({ port, webRoot: 'dist/web' });
const expo = spawn('expo', ['start', '--web'], {
  stdio: 'inherit',
  env: { ...process.env, SANDBOX_URL: url },
});
process.on('SIGINT', () => {});
expo.on('exit', async (code) => {
  await close();
  process.exit(code ?? 0);
});
