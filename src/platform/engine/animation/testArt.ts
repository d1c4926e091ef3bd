import { Texture, TextureSource } from 'pixi.js';
import { vi } from 'vitest';
import { Resource } from '#platform/resources/Resource';
import type { ActionDescription, FrameDescription, FrameRecord } from './FrameArt';

/** Creates an action whose frames take one step each. `more` overrides values of single frames. */
export function action(count: number, more: Record<number, Partial<FrameRecord>> = {}): ActionDescription {
  return {
    points: { D_HPSite: [10, -150] },
    frames: Array.from({ length: count }, (_, i) => ({
      cut: [i * 20, 0, 20, 40],
      at: [-5, -40],
      ...more[i],
    })),
  };
}

/** Replaces `Resource.at` and provides the given folders. All other files are missing. */
export class TestFiles {
  /** Requested paths in order. */
  readonly asked: string[] = [];
  /** If true, files don't arrive until `answer` is called. */
  holdsBack = false;
  /** Number of files that have not been released. */
  kept = 0;
  #waiting: (() => void)[] = [];
  readonly #files = new Map<string, unknown>();

  constructor(private readonly folders: Record<string, FrameDescription>) {
    vi.spyOn(Resource, 'at').mockImplementation(
      path => ({ keep: (arrival: (content: unknown) => void) => this.#keep(path, arrival) }) as Resource,
    );
  }

  answer(): Promise<void> {
    this.holdsBack = false;
    for (const go of this.#waiting.splice(0)) go();
    return settled();
  }

  #keep(path: string, arrival: (content: unknown) => void): () => void {
    this.asked.push(path);
    this.kept++;
    const arrive = () => arrival(this.#contentOf(path));
    if (this.holdsBack) this.#waiting.push(arrive);
    else arrive();
    return () => {
      this.kept--;
      arrival(undefined);
    };
  }

  #contentOf(path: string): unknown {
    const [folder, file] = path.split(/\/(?=[^/]*$)/);
    if (!(folder in this.folders)) return undefined;
    if (!this.#files.has(path)) {
      const isSheet = file.endsWith('.png');
      const sheet = () => new Texture({ source: new TextureSource({ width: 1000, height: 100 }) });
      this.#files.set(path, isSheet ? sheet() : structuredClone(this.folders[folder]));
    }
    return this.#files.get(path);
  }
}

/** Waits until all answered files have arrived. */
export function settled(): Promise<void> {
  return new Promise(resolve => setTimeout(resolve));
}
