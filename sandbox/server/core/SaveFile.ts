import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { oneLine } from '#sandbox/modules';

const VERSION = 1;
/** A server that is killed forgets no more than this, or a little more of a state that is long to write. */
const DELAY_MS = 100;

/** A state in one file, which is always whole: a new one is written beside it and then takes its place. */
export class SaveFile<State extends object> {
  private readonly path: string;
  private timer: NodeJS.Timeout | undefined;
  private written = '';
  private delay = DELAY_MS;

  constructor(
    folder: string,
    private readonly log: (line: string) => void,
    private readonly state: () => State,
  ) {
    mkdirSync(folder, { recursive: true });
    this.path = join(folder, 'world.json');
  }

  /**
   * Hands over what was saved last. What can't be taken is kept under another name, for somebody to look at; what can't
   * even be read may be sound, so nobody begins anew then and writes over it.
   */
  load(take: (state: State) => void): void {
    let text: string;
    try {
      text = readFileSync(this.path, 'utf8');
    } catch (failure) {
      if ((failure as NodeJS.ErrnoException).code === 'ENOENT') return;
      throw new Error(`The saved state ${this.path} can't be read: ${(failure as Error).message}`);
    }
    try {
      const { version, state } = JSON.parse(text);
      if (version !== VERSION) throw new Error(`it has the form ${version}, not ${VERSION}`);
      take(state);
    } catch (failure) {
      const aside = this.path.replace('.json', `.damaged-${Date.now()}.json`);
      renameSync(this.path, aside);
      this.log(`Begins anew, since the saved state can't be used (${oneLine(failure)}). It is now ${aside}`);
    }
  }

  clear(): void {
    rmSync(this.path, { force: true });
  }

  /** Soon, with all that has changed until then. */
  saveSoon(): void {
    this.timer ??= setTimeout(() => this.save(), this.delay);
  }

  save(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const start = performance.now();
    try {
      const text = JSON.stringify({ version: VERSION, state: this.state() });
      if (text === this.written) return;
      writeFileSync(`${this.path}.new`, text);
      renameSync(`${this.path}.new`, this.path);
      this.written = text;
      this.delay = Math.max(DELAY_MS, 20 * (performance.now() - start));
    } catch (failure) {
      this.log(`The state can't be saved: ${(failure as Error).message}`);
    }
  }
}
