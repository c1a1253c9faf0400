/*
 * Runs a program as a child process and resolves with its output even on failure, so callers check
 * `ok` instead of catching errors.
 */
import { spawn } from 'node:child_process';

export type Outcome = { command: string; ok: boolean; output: string };

/** Runs a program and returns its output. */
export function runProgram(
  program: string,
  args: readonly string[] = [],
  settings: Readonly<Record<string, string>> = {},
): Promise<Outcome> {
  const command = [program, ...args].join(' ');
  return new Promise((resolve) => {
    // `CI` and `FORCE_COLOR` come last, so `settings` can't override them.
    const env = { ...process.env, ...settings, CI: '1', FORCE_COLOR: '0' };
    const child = spawn(program, args, { env });
    let output = '';
    for (const stream of [child.stdout, child.stderr])
      stream.on('data', (data) => (output += data));
    child.on('error', (error) => resolve({ command, ok: false, output: String(error) }));
    // A program killed by a signal has the code null and counts as failed.
    child.on('close', (code) => resolve({ command, ok: code === 0, output }));
  });
}
