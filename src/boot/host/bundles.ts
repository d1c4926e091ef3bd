/** Bundles of a version, in the order in which they load. */
export interface Manifest {
  readonly initial?: readonly string[];
  readonly game?: readonly string[];
  readonly theme?: readonly string[];
}

export interface Place {
  /** Folder of the version below "index/". */
  readonly index_version: string;
  /** Address of resources and manifest, or empty if they lie beside the page. */
  readonly cdnUrl: string;
}

/** Hosts from which this build may load resources, in addition to its own. */
const DELIVERY: readonly string[] = (import.meta.env.VITE_CDN ?? '').split(' ').filter(Boolean);

const VERSION = /^(?!.*\.\.)[\w.-]+$/;
const BUNDLE = /^(?!.*\.\.)\w[\w./-]*\.js$/;

/**
 * Reads version and resource server from the page's address. Anybody can write a link to the page, and both
 * values decide which code runs, so only plain folder names and known hosts are accepted.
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

/** Returns all bundles in order. Throws if one lies outside of the version's folder. */
export function bundlesOf({ initial = [], game = [], theme = [] }: Manifest): string[] {
  const files = [...initial, ...game, ...theme];
  const stray = files.find(file => !BUNDLE.test(file));
  if (stray !== undefined) throw new Error(`Bundle outside of its version's folder: ${stray}`);
  return files;
}
