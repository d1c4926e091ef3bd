import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Label } from '#platform/kit/Label';
import type { PlayerHeadIcon } from '#ui/widgets/icons/heads';
import { headOf } from '#ui/widgets/icons/showHead';
import type { Listed } from '../itemsOf';

/** A range of places with the same reward. */
export interface RankTier {
  /** A place such as "2", or a range in words. */
  readonly rankNumStr: string;
  /** Value that is required for these places. */
  readonly threshold: number;
  /** Markup that names the required value. */
  readonly thresholdDesc: string;
  readonly typeDesc: string;
  /** Property of the player that counts the points, if the ranking uses points. */
  readonly pointPropName?: string;
  get_items(): Listed;
  get_extraItems(): Listed;
}

/** A row of the server's list. The activity's `rankName` is the name of the field with the ranked value. */
export interface RankRow {
  readonly rank: number;
  /** Undefined or 0 if nobody holds the place. */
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
  readonly res: string;
  readonly rankName: string;
}

/** An activity that ranks players by one value. */
export interface RankActivity {
  /** Type of the value. Events of the activity carry it. */
  readonly type: number;
  readonly typeDesc: string;
  readonly rankName: string;
  /** Name of the theme, which is part of image names. */
  readonly bannerRes: string;
  readonly myValue: number;
  readonly myValueDesc: string;
  readonly myRankStr: string;
  /** Whether the ranking has ended. Its result then shows for `showTime` seconds. */
  readonly flag: boolean;
  readonly showTime: number;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
  /** The rows in order, the first place first. */
  readonly showListArr: readonly RankRow[];
  getSubDataByRank(rank: number): RankTier | undefined;
}

/** Adds the place's share of a common pool to its rewards. */
export const withPool = (items: Listed, pointName: string | undefined, rank: number): Listed => [
  ...items,
  ...[(pointName && use('DynamicActivityCon')?.getJackpotItem(pointName, rank)) || []].flat(),
];

/** Number of places that always show, even if nobody holds them. */
export const TOP_PLACES = 3;

/** Returns all places down to the last one that somebody holds. */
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

/** Shows the holder of a place and the value. If there is no holder, shows the required value. */
export function showHolder(
  parts: HolderParts,
  place: RankPlace,
  typeDesc: string | undefined,
  write: (value: number) => string = String,
): void {
  const { rid, config: tier } = place;
  const value = rid ? write(Number(place[place.rankName]) || 0) : Msg.getContent('common_nothing');
  const { playerIcon } = parts;
  playerIcon.setHeadIcon(rid ? headOf({ icon: place.icon, avatarId: place.upAvatarId }) : '');
  if (playerIcon.noHeadIcon) playerIcon.noHeadIcon.visible = !rid;
  parts.playerNameTxt.text = (rid && place.name) || Msg.getContent('rank_no_boby_get_rank');
  parts.powerNameTxt.text = typeDesc === undefined ? value : `${typeDesc}：${value}`;
  parts.demandTxt.runs = StringUtils.textToRichText(
    tier ? PHE.format(tier.thresholdDesc, [tier.threshold]) : '',
  );
}
