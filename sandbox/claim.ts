import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

/**
 * Reserved folders, by the folder that the server asked for. They are stored in a global variable, because Vite loads
 * this module again when the server restarts in the same process.
 */
const kept = globalThis as { claimedFolders?: Map<string, Promise<string>> };

/**
 * Reserves a folder for the server's state until the process ends, so that two servers never overwrite each other's
 * files. If `folder` is already reserved, reserves `folder` with "-2" at the end, then with "-3" and so on.
 */
export function claimFolder(folder: string): Promise<string> {
  kept.claimedFolders ??= new Map();
  const claimed = kept.claimedFolders.get(folder) ?? firstFree(folder);
  kept.claimedFolders.set(folder, claimed);
  return claimed;
}

async function firstFree(folder: string): Promise<string> {
  for (let number = 1; ; number++) {
    const free = number === 1 ? folder : `${folder}-${number}`;
    if (await listenAt(addressOf(free))) return free;
  }
}

/**
 * Returns the address of the socket that marks a folder as reserved. The operating system closes the socket when the
 * process ends.
 */
function addressOf(folder: string): string {
  const name = `luoxia-${createHash('sha256').update(resolve(folder)).digest('hex').slice(0, 16)}`;
  return process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : join(tmpdir(), `${name}.sock`);
}

async function listenAt(address: string): Promise<boolean> {
  const server = createServer(socket => socket.end()).unref();
  const isOurs = () =>
    new Promise<boolean>((done, fail) => {
      server.once('error', (failure: NodeJS.ErrnoException) =>
        failure.code === 'EADDRINUSE' ? done(false) : fail(failure),
      );
      server.listen(address, () => done(true));
    });
  if (await isOurs()) return true;
  return alone(address, async () => {
    if (await isAnswered(address)) return false;
    // Nothing answers at this address, so the file belongs to a server that was killed.
    rmSync(address, { force: true });
    return isOurs();
  });
}

const TRIES = 100;
const PAUSE = 50;

/**
 * Runs `step` while no other server runs it. Otherwise, two servers could delete an old socket file at the same time,
 * and one of them would delete the new file of the other. The function listens on a port while `step` runs, so that
 * other servers find the port in use and wait. If the port stays in use for five seconds, `step` runs anyway.
 */
async function alone<T>(address: string, step: () => Promise<T>): Promise<T> {
  const port =
    20_000 + (Number.parseInt(createHash('sha256').update(address).digest('hex').slice(0, 8), 16) % 10_000);
  const guard = createServer();
  for (let tries = 0; tries < TRIES; tries++) {
    const isAlone = await new Promise<boolean>(done => {
      guard.once('error', () => done(false));
      guard.listen({ port, host: '127.0.0.1', exclusive: true }, () => done(true));
    });
    if (isAlone) break;
    await new Promise(done => setTimeout(done, PAUSE));
  }
  try {
    return await step();
  } finally {
    guard.close();
  }
}

function isAnswered(address: string): Promise<boolean> {
  return new Promise(done => {
    const socket = connect(address, () => done(true)).on('error', () => done(false));
    socket.on('close', () => socket.destroy()).resume();
  });
}
