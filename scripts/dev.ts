import { spawn } from 'node:child_process';
import { getFreePort } from '../sandbox/port.ts';
import { startSandbox } from '../sandbox/server.ts';

// The app comes from Expo's own server, which reloads it on every change; the backends stay here.
const { url, close } = await startSandbox({ port: await getFreePort(), webRoot: 'dist/web' });
const expo = spawn('expo', ['start', '--web'], {
  stdio: 'inherit',
  env: { ...process.env, SANDBOX_URL: url },
});
// Expo gets Ctrl-C from the terminal itself; this process only waits for it to end.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => expo.kill('SIGTERM'));
expo.on('exit', async (code) => {
  await close();
  process.exit(code ?? 0);
});
