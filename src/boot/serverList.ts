import { ArrayUtils } from '#platform/core/ArrayUtils';
import { looseEqual } from '#platform/core/looseEqual';

/** A server as the operator's list gives it, or as the device remembers it. */
export interface ServerRecord {
  svr_id: number;
  region_id?: number;
  region_name?: string;
  show_name?: string;
  svr_name?: string;
  ip: string;
  port: readonly (number | string)[];
  /** 0 new, 1 smooth, 2 hot, 3 busy, 4 maintenance. */
  status?: number;
  /** Channel of account logins. */
  platform?: string;
  is_test?: number;
  maintain?: number;
  /** When the player was there last. */
  updatetime?: number | string;
}

/** A server on which the player has been. */
export interface RecentServer {
  sid: number;
  region_id?: number;
  region_name?: string;
  updatetime?: number | string;
}

/** The server that the operator would like new players to go to. */
export interface RecommendedServer {
  svr_id?: number | string;
  region_id?: number | string;
  /** Set: the character is made without asking. */
  auto_role?: unknown;
}

export interface ServerList {
  readonly servers: ServerRecord[];
  readonly recent: RecentServer[];
  readonly recommended: RecommendedServer;
}

const records = (list: unknown): any[] =>
  Array.isArray(list) ? list.filter(each => typeof each === 'object' && each) : [];

/** What the operator answered; nothing when it isn't a list of servers at all. */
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

/** Its ports are equally good. */
export function pickPort({ port }: ServerRecord): number {
  const ports = [port].flat();
  return Number(ports[Math.floor(Math.random() * ports.length)]);
}
