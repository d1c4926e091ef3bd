/** File names of a version's bundles, in the order in which they are loaded. */
export interface Manifest {
  readonly initial?: readonly string[];
  readonly game?: readonly string[];
  readonly theme?: readonly string[];
}

export interface Place {
  /** Name of the version's folder, which is inside the folder "index/". */
  readonly index_version: string;
  /** Address of the resource server. Empty if resources and manifest are on the page's own server. */
  readonly cdnUrl: string;
}

/** Origins from which this build may load resources, in addition to the page's own origin. */
const DELIVERY: readonly string[] = (import.meta.env.VITE_CDN ?? '').split(' ').filter(Boolean);

const VERSION = /^(?!.*\.\.)[\w.-]+$/;
const BUNDLE = /^(?!.*\.\.)\w[\w./-]*\.js$/;

/**
 * Reads the version and the resource server from the page's address. These values decide which code runs, and anybody
 * can create a link with them. So only plain folder names and known origins are accepted.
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

/** Returns all bundles in order. Throws if a file is outside of the version's folder. */
export function bundlesOf({ initial = [], game = [], theme = [] }: Manifest): string[] {
  const files = [...initial, ...game, ...theme];
  const stray = files.find(file => !BUNDLE.test(file));
  if (stray !== undefined) throw new Error(`Bundle outside of its version's folder: ${stray}`);
  return files;
}
