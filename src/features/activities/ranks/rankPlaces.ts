import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import type { Label } from '#platform/kit/Label';
import type { PlayerHeadIcon } from '#ui/widgets/icons/heads';
import { headOf } from '#ui/widgets/icons/showHead';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { SparseItems } from '../itemsOf';

/** Several places in a ranking that have the same reward. */
export interface RankTier {
  /** Text for the places with this reward: a number such as "2", or a range such as "2-3". */
  readonly rankNumStr: string;
  /** Minimum value that a player needs to get a place with this reward. */
  readonly threshold: number;
  /** Text with the required value, as markup. */
  readonly thresholdDesc: string;
  readonly typeDesc: string;
  /** Name of the player's property with the points for this ranking. Undefined if the ranking doesn't use points. */
  readonly pointPropName?: string;
  get_items(): SparseItems;
  get_extraItems(): SparseItems;
}

/** A place in the server's ranking. The ranked value is in the field whose name is the activity's `rankName`. */
export interface RankRow {
  readonly rank: number;
  /** ID of the player on this place; undefined or 0 if the place is free. */
  readonly rid?: number;
  readonly name?: string;
  readonly icon?: number;
  readonly upAvatarId?: number;
  readonly battleweaponId?: number;
  readonly battlefashionId?: number;
  readonly config?: RankTier;
  readonly [field: string]: unknown;
}

export interface RankPlace extends RankRow {
  /** `bannerRes` of the activity. Unused in this project, but kept for extensions. */
  readonly res: string;
  readonly rankName: string;
}

/** An activity that ranks players, for example by their power. */
export interface RankActivity {
  /** Type of the ranked value. Events contain it, so that listeners know which ranking has changed. */
  readonly type: number;
  readonly typeDesc: string;
  readonly rankName: string;
  /** Shown name of the ranking's theme, such as "战力". */
  readonly bannerRes: string;
  readonly myValue: number;
  readonly myValueDesc: string;
  readonly myRankStr: string;
  /** Whether the ranking has ended. The result is then shown for `showTime` seconds. */
  readonly flag: boolean;
  readonly showTime: number;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
  /** The places, sorted from the first to the last. */
  readonly showListArr: readonly RankRow[];
  getSubDataByRank(rank: number): RankTier | undefined;
}

/** Adds the share of the jackpot, if there is one, to the rewards of a place. */
export function withPool(items: SparseItems, pointName: string | undefined, rank: number): SparseItems {
  const share = pointName ? DynamicActivityCon.in?.getJackpotItem(pointName, rank) : undefined;
  return share ? [...items, share] : items;
}

/** Number of places that are always shown, even if they are free. */
export const TOP_PLACES = 3;

/**
 * Returns the places from the first to the last one with a player, but at least `TOP_PLACES` places. Includes free
 * places.
 */
export function placesOf(activity: RankActivity): RankPlace[] {
  const { showListArr, bannerRes: res, rankName } = activity;
  const rows = new Map(showListArr.map(row => [row.rank, row]));
  return Array.from({ length: Math.max(TOP_PLACES, ...rows.keys()) }, (_, index) => {
    const rank = index + 1;
    return { ...(rows.get(rank) ?? { rank, config: activity.getSubDataByRank(rank) }), res, rankName };
  });
}

interface HolderParts {
  readonly playerIcon: PlayerHeadIcon;
  readonly playerNameTxt: Label;
  readonly powerNameTxt: Label;
  readonly demandTxt: Label;
}

/**
 * Shows the player on a place, the player's value, and the value that the place requires. If the place is free, shows a
 * text instead of a name.
 */
export function showHolder(
  parts: HolderParts,
  place: RankPlace,
  typeDesc: string | undefined,
  formatValue: (value: number) => string,
): void {
  const { rid, config: tier } = place;
  const value = rid ? formatValue(Number(place[place.rankName]) || 0) : Msg.getContent('common_nothing');
  const { playerIcon } = parts;
  playerIcon.setHeadIcon(rid ? headOf({ icon: place.icon, avatarId: place.upAvatarId }) : '');
  if (playerIcon.noHeadIcon) playerIcon.noHeadIcon.visible = !rid;
  parts.playerNameTxt.text = (rid && place.name) || Msg.getContent('rank_no_boby_get_rank');
  parts.powerNameTxt.text = typeDesc === undefined ? value : `${typeDesc}：${value}`;
  parts.demandTxt.markup = tier ? PHE.format(tier.thresholdDesc, [tier.threshold]) : '';
}
