import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { use } from '#platform/core/classes';
import { REPLACEMENTS } from '../links/panels';
import { UI } from '../UI';

export const FIRST_RECHARGE = 71010;
/** They share one window, which shows the cheapest offer that is left. */
export const ONE_YUAN: readonly number[] = [70060, 70062, 70067, 70068];

/** The function to which a source leads now; none for one that is over. */
export function functionOf(functionId = 0): number | undefined {
  if (functionId === FIRST_RECHARGE) {
    const offer = use('FirstChargeCon')?.curInfo;
    return offer?.isCanClaim || offer?.isCanBuy ? functionId : undefined;
  }
  if (ONE_YUAN.includes(functionId)) return use('OneYuanCon')?.getLeastViewFuncId() || undefined;
  return functionId;
}

/** Of the ways to an item the one that opens next. */
export function nextWay(sourceIds: readonly number[]): string {
  const level = use('Player')?.level ?? 0;
  const [next] = sourceIds
    .map(id => Data.getItem('OpenFunctionData', Data.getItem('ResSourceData', id)?.functionId ?? 0))
    .filter(row => (row?.openLevel ?? 0) > level)
    .sort((a, b) => a!.openLevel! - b!.openLevel!);
  return next ? `${next.name}：${next.unOpenShowDes ?? ''}` : '';
}

/** Goes to a source. What only led there, as `tip`, closes. */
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

/** A shop opens at the item that is looked for. */
export const withItem = (link: string, itemId: number): string =>
  /shop/i.test(link) ? `${link}:${itemId}` : link;

/** All windows that a link names, and those that have opened in their place. */
export const ledTo = (link: string): string =>
  [link, ...link.split(':').map(word => REPLACEMENTS.get(word)?.(word) ?? '')].join(':');

/** Goes where something is found, in shops to the item itself, and leaves only that open. */
export function followSource(sourceId: number, itemId?: number): void {
  const { linkType, linkParam = '' } = Data.getItem('ResSourceData', sourceId) ?? {};
  if (!linkType) return;
  const link = itemId === undefined ? linkParam : withItem(linkParam, itemId);
  if (use('LinkUtils')?.openTypeLink(linkType, link)) UI.in.closeExcludeUI(ledTo(link));
}
