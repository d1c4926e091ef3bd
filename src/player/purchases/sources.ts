import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Loaded } from '#data/rows';
import { use } from '#platform/core/classes';
import { LinkUtils } from '#ui/links/LinkUtils';
import { REPLACEMENTS } from '#ui/links/panels';
import { UI } from '#ui/UI';
import { Player } from '../Player';
import { FirstChargeCon } from '../payment/FirstChargeCon';
import { PlatformUtils } from '../payment/PlatformUtils';

/**
 * IDs of the one-yuan offers in OpenFunctionData. They all open the same window, which shows the cheapest offer that
 * the player hasn't bought.
 */
export const ONE_YUAN: readonly number[] = [70060, 70062, 70067, 70068];

/**
 * Returns the ID of the game feature to which an item's source currently leads. Returns undefined if the source is an
 * offer that has ended.
 */
export function functionOf(functionId = 0): number | undefined {
  if (functionId === Feature.FIRST_RECHARGE) {
    const offer = FirstChargeCon.in?.curInfo;
    return offer?.isCanClaim || offer?.isCanBuy ? functionId : undefined;
  }
  if (ONE_YUAN.includes(functionId)) return use('OneYuanCon')?.getLeastViewFuncId() || undefined;
  return functionId;
}

/** Returns the name of the source that the player unlocks next by gaining levels, and the condition for it. */
export function nextSource(sourceIds: readonly number[]): string {
  const level = Player.in?.level ?? 0;
  const [next] = sourceIds
    .map(id => Data.getItem('OpenFunctionData', Data.getItem('ResSourceData', id)?.functionId ?? 0))
    .filter(row => (row?.openLevel ?? 0) > level)
    .sort((a, b) => a!.openLevel! - b!.openLevel!);
  return next ? `${next.name}：${next.unOpenShowDes ?? ''}` : '';
}

/** Opens the window of an item's source. Then closes the window `tip`, which contained the link. */
export function openSource(
  { functionId = 0, linkType = 0, linkParam }: Loaded<'ResSourceData'>,
  tip: string,
): void {
  if (functionId === Feature.FIRST_RECHARGE) PlatformUtils.openPay();
  else if (ONE_YUAN.includes(functionId)) use('OneYuanCon')?.openLeastView();
  else {
    LinkUtils.openTypeLink(linkType, linkParam, [tip]);
    return;
  }
  UI.in.closeUI(tip);
}

/** Appends the item's ID to a link that leads to a shop, so that the shop scrolls to the item. */
export const withItem = (link: string, itemId: number): string =>
  /[Ss]hop/.test(link) ? `${link}:${itemId}` : link;

/**
 * Returns a text with the names of all windows that a link can open. Some windows are replaced by others, see
 * `REPLACEMENTS`.
 */
export const ledTo = (link: string): string =>
  [link, ...link.split(':').map(word => REPLACEMENTS.get(word)?.(word) ?? '')].join(':');

/**
 * Opens the window of an item's source, and closes all other windows. If this window is a shop, it scrolls to the
 * item.
 */
export function followSource(sourceId: number, itemId?: number): void {
  const { linkType, linkParam = '' } = Data.getItem('ResSourceData', sourceId) ?? {};
  if (!linkType) return;
  const link = itemId === undefined ? linkParam : withItem(linkParam, itemId);
  if (LinkUtils.openTypeLink(linkType, link)) UI.in.closeExcludeUI(ledTo(link));
}
