import { createServer } from 'node:net';

/** Returns the port from `PORT`, or 4700. Ends the process if the port is in use. */
export async function getFreePort(): Promise<number> {
  const port = Number(process.env.PORT ?? 4700);
  const probe = createServer();
  await new Promise<void>((resolve, reject) => {
    probe.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') return reject(error);
      console.error(
        `Port ${port} is already in use. Set another port before the command, such as PORT=4800.`,
      );
      process.exit(1);
    });
    probe.listen(port, () => probe.close(() => resolve()));
  });
  return port;
}
