import { spawn } from 'node:child_process';
import { getFreePort } from '../sandbox/port.ts';
import { startSandbox } from '../sandbox/server.ts';

// Expo's development server serves the app with live reload. The sandbox serves the backends.
const { url, close } = await startSandbox({ port: await getFreePort(), webRoot: 'dist/web' });
const expo = spawn('expo', ['start', '--web'], {
  stdio: 'inherit',
  env: { ...process.env, SANDBOX_URL: url },
});
// Ignore Ctrl-C, so that this process exits after Expo. The terminal also sends Ctrl-C to Expo.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => expo.kill('SIGTERM'));
expo.on('exit', async (code) => {
  await close();
  process.exit(code ?? 0);
});
