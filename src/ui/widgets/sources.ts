import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { use } from '#platform/core/classes';
import { REPLACEMENTS } from '../links/panels';
import { UI } from '../UI';

export const FIRST_RECHARGE = 71010;
/** Functions of the one-yuan offers. They share a window, which shows the cheapest remaining offer. */
export const ONE_YUAN: readonly number[] = [70060, 70062, 70067, 70068];

/** Returns the function that a source opens now, or undefined if its offer has ended. */
export function functionOf(functionId = 0): number | undefined {
  if (functionId === FIRST_RECHARGE) {
    const offer = use('FirstChargeCon')?.curInfo;
    return offer?.isCanClaim || offer?.isCanBuy ? functionId : undefined;
  }
  if (ONE_YUAN.includes(functionId)) return use('OneYuanCon')?.getLeastViewFuncId() || undefined;
  return functionId;
}

/** Returns the source of an item that opens next, as text. */
export function nextWay(sourceIds: readonly number[]): string {
  const level = use('Player')?.level ?? 0;
  const [next] = sourceIds
    .map(id => Data.getItem('OpenFunctionData', Data.getItem('ResSourceData', id)?.functionId ?? 0))
    .filter(row => (row?.openLevel ?? 0) > level)
    .sort((a, b) => a!.openLevel! - b!.openLevel!);
  return next ? `${next.name}：${next.unOpenShowDes ?? ''}` : '';
}

/** Opens a source. The window named `tip`, which contained the link, closes. */
export function openSource(
  { functionId = 0, linkType = 0, linkParam }: Loaded<'ResSourceData'>,
  tip: string,
): void {
  if (functionId === FIRST_RECHARGE) use('PlatformUtils')?.openPay();
  else if (ONE_YUAN.includes(functionId)) use('OneYuanCon')?.openLeastView();
  else {
    use('LinkUtils')?.openTypeLink(linkType, linkParam, [tip]);
    return;
  }
  UI.in.closeUI(tip);
}

/** Adds the item to a link if it leads to a shop, which then scrolls to the item. */
export const withItem = (link: string, itemId: number): string =>
  /shop/i.test(link) ? `${link}:${itemId}` : link;

/** Returns all window names in a link, and the names of windows that open instead. */
export const ledTo = (link: string): string =>
  [link, ...link.split(':').map(word => REPLACEMENTS.get(word)?.(word) ?? '')].join(':');

/** Opens a source and closes all other windows. Shops scroll to the item. */
export function followSource(sourceId: number, itemId?: number): void {
  const { linkType, linkParam = '' } = Data.getItem('ResSourceData', sourceId) ?? {};
  if (!linkType) return;
  const link = itemId === undefined ? linkParam : withItem(linkParam, itemId);
  if (use('LinkUtils')?.openTypeLink(linkType, link)) UI.in.closeExcludeUI(ledTo(link));
}
