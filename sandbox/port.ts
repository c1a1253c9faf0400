import { createServer } from 'node:net';

/** The port that was asked for. Where another program has it, that is said before anything is built or begun. */
export async function getFreePort(): Promise<number> {
  const port = Number(process.env.PORT ?? 4700);
  const probe = createServer();
  await new Promise<void>((resolve, reject) => {
    probe.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') return reject(error);
      console.error(
        `Port ${port} is taken. Put another in front of the command, such as PORT=4800.`,
      );
      process.exit(1);
    });
    probe.listen(port, () => probe.close(() => resolve()));
  });
  return port;
}
