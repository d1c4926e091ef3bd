import { createHash } from 'node:crypto';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { extname, join } from 'node:path';
import type { Connect, EnvironmentModuleGraph, EnvironmentModuleNode } from 'vite';
import type { ModuleRunner } from 'vite/module-runner';
import { load, type Modules, oneLine, type Served } from './modules.ts';

const folder = '.sandbox/art';

const types: Record<string, string> = {
  '.json': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.fnt': 'text/plain; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
};

/** Answers GET /resource/…: configuration as it stands, everything else drawn from its path and kept. */
export function resources(
  runner: ModuleRunner,
  graph: EnvironmentModuleGraph,
  log: (line: string) => void,
): Connect.NextHandleFunction {
  const drawings = new Drawings(runner, graph);
  return async (request, response, next) => {
    if (!request.url?.startsWith('/resource/')) return next();
    const path = plainPath(request.url);
    if (!path || !/^(GET|HEAD)$/.test(request.method ?? '')) {
      response.writeHead(400).end();
      return;
    }
    let body: Served;
    try {
      body = (await (await load(runner, 'content')).content(path)) ?? (await drawings.get(path));
    } catch (failure) {
      log(`${path}: ${oneLine(failure)}`);
      response.writeHead(500).end();
      return;
    }
    if (body === undefined) {
      response.writeHead(404).end();
      return;
    }
    const etag = `"${hash(body)}"`;
    const headers = { 'Cache-Control': 'no-cache', ETag: etag };
    if (request.headers['if-none-match'] === etag) response.writeHead(304, headers).end();
    else {
      const type = types[extname(path)] ?? 'application/octet-stream';
      response.writeHead(200, {
        ...headers,
        'Content-Type': type,
        'Content-Length': Buffer.byteLength(body),
      });
      response.end(request.method === 'HEAD' ? undefined : body);
    }
  };
}

/** The path asked for, without its slash; nothing when a part of it is empty, hidden or leads upwards. */
export function plainPath(url: string): string | undefined {
  try {
    const path = decodeURIComponent(url.split(/[?#]/)[0]).slice(1);
    // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is refused
    return path.length < 300 && /^[^./\\\0-\x1f][^/\\\0-\x1f]*(\/[^./\\\0-\x1f][^/\\\0-\x1f]*)+$/.test(path)
      ? path
      : undefined;
  } catch {
    return undefined;
  }
}

function hash(...parts: (string | Uint8Array)[]): string {
  const sum = createHash('sha1');
  for (const part of parts) sum.update(part);
  return sum.digest('hex');
}

/** Drawing takes long, so each result is kept in a folder named after the code that drew it. */
class Drawings {
  private readonly versions = new WeakMap<Modules['art'], Promise<string>>();
  private readonly underWay = new Map<string, Promise<Served>>();

  constructor(
    private readonly runner: ModuleRunner,
    private readonly graph: EnvironmentModuleGraph,
  ) {}

  async get(path: string): Promise<Served> {
    const art = await load(this.runner, 'art');
    let version = this.versions.get(art);
    if (!version) this.versions.set(art, (version = this.newVersion()));
    const file = join(folder, await version, hash(path));
    let drawing = this.underWay.get(file);
    if (!drawing) {
      drawing = readFile(file).catch(() => this.draw(art, path, file));
      this.underWay.set(file, drawing);
      drawing.finally(() => this.underWay.delete(file)).catch(() => {});
    }
    return drawing;
  }

  private async draw(art: Modules['art'], path: string, file: string): Promise<Served> {
    const body = await art.art(path);
    if (body !== undefined) {
      // Another server may be reading the same file.
      const unfinished = `${file}.${process.pid}`;
      await writeFile(unfinished, body);
      await rename(unfinished, file);
    }
    return body;
  }

  /** Hashes all code that takes part in drawing; what older code drew goes. */
  private async newVersion(): Promise<string> {
    const seen = new Set<EnvironmentModuleNode>();
    const visit = (node?: EnvironmentModuleNode) => {
      if (!node || seen.has(node)) return;
      seen.add(node);
      node.importedModules.forEach(visit);
    };
    visit(await this.graph.getModuleByUrl('/sandbox/art/index.ts'));
    const code = [...seen].map(node => node.transformResult?.code ?? '').sort();
    const version = hash(await readFile('package-lock.json'), ...code);
    await mkdir(join(folder, version), { recursive: true });
    for (const old of await readdir(folder)) {
      if (old !== version) await rm(join(folder, old), { recursive: true, force: true });
    }
    return version;
  }
}
