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
const _remindFlagMap_1 = new Map<number, Map<number, Flagged>>();
/** Promotion types by the hash code of the registered control. */
const _remindFlagMap_2 = new Map<number, number[]>();

function isRanked(type: number): boolean {
  const system = use('PromoteCon')?.getSysInfoByType(type);
  return !!system && NewFunction.isOpen(system.funcId) && system.rankActivityIsOpen;
}

function setRemindFlag({ item, point }: Flagged, forced?: boolean): void {
  const isShown = forced ?? !!_remindFlagMap_2.get(item.hashCode)?.some(isRanked);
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
  const items = _remindFlagMap_1.get(type) ?? new Map<number, Flagged>();
  _remindFlagMap_1.set(type, items.set(item.hashCode, flagged));
  const types = _remindFlagMap_2.get(item.hashCode) ?? [];
  if (!types.includes(type)) _remindFlagMap_2.set(item.hashCode, [...types, type]);
  setRemindFlag(flagged);
}

export function unregisterRemindFlag(hashCode: number): void {
  for (const type of _remindFlagMap_2.get(hashCode) ?? []) {
    const items = _remindFlagMap_1.get(type);
    const flagged = items?.get(hashCode);
    if (flagged) setRemindFlag(flagged, false);
    items?.delete(hashCode);
  }
  _remindFlagMap_2.delete(hashCode);
}

/** Updates the icons for one promotion type. Without `type`, updates all icons. */
export function updateRemindFlag(type?: number): void {
  const all = type === undefined ? [..._remindFlagMap_1.values()] : [_remindFlagMap_1.get(type) ?? new Map()];
  for (const items of all) for (const flagged of items.values()) setRemindFlag(flagged);
}
