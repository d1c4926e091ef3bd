import { ArrayUtils } from '#platform/core/ArrayUtils';
import { looseEqual } from '#platform/core/looseEqual';

/** A server from the operator's list, or one that was stored on the device. */
export interface ServerRecord {
  svr_id: number;
  region_id?: number;
  region_name?: string;
  show_name?: string;
  svr_name?: string;
  ip: string;
  port: readonly (number | string)[];
  /** State of the server: 0 new, 1 not busy, 2 popular, 3 busy, 4 under maintenance. */
  status?: number;
  /** Channel that is sent when the player logs in with an account. */
  platform?: string;
  is_test?: number;
  maintain?: number;
  /** Time at which the player last used this server. */
  updatetime?: number | string;
}

/** A server that the player has used. */
export interface RecentServer {
  sid: number;
  region_id?: number;
  region_name?: string;
  updatetime?: number | string;
}

/** The server that the operator recommends to new players. */
export interface RecommendedServer {
  svr_id?: number | string;
  region_id?: number | string;
  /** True if the character is created without asking the player. */
  auto_role?: unknown;
}

export interface ServerList {
  readonly servers: ServerRecord[];
  readonly recent: RecentServer[];
  readonly recommended: RecommendedServer;
}

const records = (list: unknown): any[] =>
  Array.isArray(list) ? list.filter(each => typeof each === 'object' && each) : [];

/** Reads the operator's answer. Returns undefined if it isn't a server list. */
export function readServerList(answer: any): ServerList | undefined {
  if (typeof answer !== 'object' || !answer || Array.isArray(answer)) return undefined;
  const servers = records(answer.serverlist);
  for (const server of servers) server.region_id ||= 1;
  return {
    servers: ArrayUtils.sortOn(servers, ['region_id', 'svr_id'], ArrayUtils.NUMERIC),
    recent: records(answer.recentlist),
    recommended: answer.recommend ?? {},
  };
}

export function findServer(
  servers: readonly ServerRecord[],
  { svr_id, region_id }: RecommendedServer,
): ServerRecord | undefined {
  return servers.find(each => looseEqual(each.svr_id, svr_id) && looseEqual(each.region_id, region_id || 1));
}

/** Returns a random port of the server, so that the players are distributed over all ports. */
export function pickPort({ port }: ServerRecord): number {
  // Also accepts a single port instead of a list.
  const ports = [port].flat();
  return Number(ports[Math.floor(Math.random() * ports.length)]);
}
