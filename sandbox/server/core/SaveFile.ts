import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { oneLine } from '#sandbox/modules';

const VERSION = 1;
/** Milliseconds between a change and its saving. The delay gets longer if saving takes long. */
const DELAY_MS = 100;

/** Stores the state in one file. Each save replaces the whole file in one step, so a crash can't damage it. */
export class SaveFile<State extends object> {
  readonly #path: string;
  #timer: NodeJS.Timeout | undefined;
  #written = '';
  #delay = DELAY_MS;

  constructor(
    folder: string,
    private readonly log: (line: string) => void,
    private readonly state: () => State,
  ) {
    mkdirSync(folder, { recursive: true });
    this.#path = join(folder, 'world.json');
  }

  /**
   * Passes the saved state to `take`. A damaged file is renamed, and the server starts with an empty state. Throws if
   * the file can't be read: its content may be intact and must not be overwritten.
   */
  load(take: (state: State) => void): void {
    let text: string;
    try {
      text = readFileSync(this.#path, 'utf8');
    } catch (failure) {
      if ((failure as NodeJS.ErrnoException).code === 'ENOENT') return;
      throw new Error(`The saved state ${this.#path} can't be read: ${(failure as Error).message}`);
    }
    try {
      const { version, state } = JSON.parse(text);
      if (version !== VERSION) throw new Error(`its version is ${version}, not ${VERSION}`);
      take(state);
    } catch (failure) {
      const aside = this.#path.replace('.json', `.damaged-${Date.now()}.json`);
      renameSync(this.#path, aside);
      this.log(
        `Starting with an empty state: the saved one is damaged (${oneLine(failure)}). Moved to ${aside}`,
      );
    }
  }

  clear(): void {
    rmSync(this.#path, { force: true });
  }

  /** Saves after a short delay, so that several changes are written together. */
  saveSoon(): void {
    this.#timer ??= setTimeout(() => this.save(), this.#delay);
  }

  save(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const start = performance.now();
    try {
      const text = JSON.stringify({ version: VERSION, state: this.state() });
      if (text === this.#written) return;
      writeFileSync(`${this.#path}.new`, text);
      renameSync(`${this.#path}.new`, this.#path);
      this.#written = text;
      this.#delay = Math.max(DELAY_MS, 20 * (performance.now() - start));
    } catch (failure) {
      this.log(`The state can't be saved: ${(failure as Error).message}`);
    }
  }
}
