/** What is published under a version, in the order of loading. */
export interface Manifest {
  readonly initial?: readonly string[];
  readonly game?: readonly string[];
  readonly theme?: readonly string[];
}

export interface Place {
  /** The folder of a version below "index/". */
  readonly index_version: string;
  /** Where resources and manifest lie; empty for beside the page. */
  readonly cdnUrl: string;
}

/** Hosts from which this build may take its resources, beside its own. */
const DELIVERY: readonly string[] = (import.meta.env.VITE_CDN ?? '').split(' ').filter(Boolean);

const VERSION = /^(?!.*\.\.)[\w.-]+$/;
const BUNDLE = /^(?!.*\.\.)\w[\w./-]*\.js$/;

/**
 * Both come from the page's address, which anybody can write, and decide what code runs here: so only plain names
 * count, and hosts that we know.
 */
export function readPlace(address: string, version: string, hosts = DELIVERY): Place {
  const { origin, searchParams } = new URL(address);
  const wanted = searchParams.get('index_version') ?? '';
  const cdnUrl = searchParams.get('cdnUrl') ?? '';
  const isKnown =
    URL.canParse(cdnUrl, address) && [origin, ...hosts].includes(new URL(cdnUrl, address).origin);
  return {
    index_version: VERSION.test(wanted) ? wanted : version,
    cdnUrl: cdnUrl && isKnown ? cdnUrl.replace(/\/?$/, '/') : '',
  };
}

/** All bundles, in their order. One that lies anywhere else than in its version's folder spoils them all. */
export function bundlesOf({ initial = [], game = [], theme = [] }: Manifest): string[] {
  const files = [...initial, ...game, ...theme];
  const stray = files.find(file => !BUNDLE.test(file));
  if (stray !== undefined) throw new Error(`Not a bundle: ${stray}`);
  return files;
}
