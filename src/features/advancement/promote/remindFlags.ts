import { use } from '#platform/core/classes';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Image } from '#platform/kit/Image';
import { NewFunction } from '#player/functions/NewFunction';

// Shows an icon on tabs while a ranking is open for one of their promotion systems. The registered tabs are
// kept when `PromoteCon` is destroyed.

interface Point {
  readonly x: number;
  readonly y: number;
}

interface Flagged {
  readonly item: DisplayContainer;
  readonly point: Point | undefined;
}

const MARK = 'remindImg';

/** Registered controls by promotion type, then by hash code. */
const flagsByType = new Map<number, Map<number, Flagged>>();
/** Promotion types by the hash code of the registered control. */
const typesByItem = new Map<number, number[]>();

function isRanked(type: number): boolean {
  const system = use('PromoteCon')?.getSysInfoByType(type);
  return !!system && NewFunction.isOpen(system.funcId) && system.rankActivityIsOpen;
}

function setRemindFlag({ item, point }: Flagged, forced?: boolean): void {
  const isShown = forced ?? !!typesByItem.get(item.hashCode)?.some(isRanked);
  const mark = item.children.find(child => (child as Image).name === MARK);
  if (!isShown && mark) item.removeChild(mark);
  if (!isShown || mark) return;
  const image = new Image();
  Object.assign(image, {
    name: MARK,
    source: 'tab_mark_rank',
    inLayout: false,
    touchEnabled: false,
    ...point,
  });
  item.addChild(image);
}

export function registerRemindFlag(type: number, item: DisplayContainer, point?: Point): void {
  const flagged = { item, point };
  const items = flagsByType.get(type) ?? new Map<number, Flagged>();
  flagsByType.set(type, items.set(item.hashCode, flagged));
  const types = typesByItem.get(item.hashCode) ?? [];
  if (!types.includes(type)) typesByItem.set(item.hashCode, [...types, type]);
  setRemindFlag(flagged);
}

export function unregisterRemindFlag(hashCode: number): void {
  for (const type of typesByItem.get(hashCode) ?? []) {
    const items = flagsByType.get(type);
    const flagged = items?.get(hashCode);
    if (flagged) setRemindFlag(flagged, false);
    items?.delete(hashCode);
  }
  typesByItem.delete(hashCode);
}

/** Updates the icons for one promotion type. Without `type`, updates all icons. */
export function updateRemindFlag(type?: number): void {
  const all = type === undefined ? [...flagsByType.values()] : [flagsByType.get(type) ?? new Map()];
  for (const items of all) for (const flagged of items.values()) setRemindFlag(flagged);
}
