import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Label } from '#platform/kit/Label';
import type { PlayerHeadIcon } from '#ui/widgets/icons/heads';
import { headOf } from '#ui/widgets/icons/showHead';

/** Places that get the same reward. */
export interface RankTier {
  /** "2", or a range in words. */
  readonly rankNumStr: string;
  /** What one must reach to hold such a place, and the markup that says so. */
  readonly threshold: number;
  readonly thresholdDesc: string;
  readonly typeDesc: string;
  /** The player's field with his points, where a ranking goes by them. */
  readonly pointPropName?: string;
  get_items(): readonly ItemLike[];
  get_extraItems(): readonly ItemLike[];
}

/** A row of the server's list. Its value stands in the field that the activity's `rankName` names. */
export interface RankRow {
  readonly rank: number;
  /** Absent or 0 where nobody holds the place. */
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
  /** Which value; the activity's events carry it. */
  readonly type: number;
  readonly typeDesc: string;
  readonly rankName: string;
  /** The word for its theme. */
  readonly bannerRes: string;
  readonly myValue: number;
  readonly myValueDesc: string;
  readonly myRankStr: string;
  /** It is over, and its result shows for `showTime` seconds. */
  readonly flag: boolean;
  readonly showTime: number;
  readonly linkName: string;
  readonly linkType: number;
  readonly linkProcess: string;
  /** The best first. */
  readonly showListArr: readonly RankRow[];
  getSubDataByRank(rank: number): RankTier | undefined;
}

/** The share of a common pool that a place wins besides. */
export const withPool = (
  items: readonly ItemLike[],
  pointName: string | undefined,
  rank: number,
): ItemLike[] => [
  ...items,
  ...[(pointName && use('DynamicActivityCon')?.getJackpotItem(pointName, rank)) || []].flat(),
];

/** They show even while nobody holds them. */
export const TOP_PLACES = 3;

/** Every place down to the last one that somebody holds. */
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

/** Who holds a place, with which value, and what the place asks for. */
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
  parts.powerNameTxt.text = typeDesc ? `${typeDesc}：${value}` : value;
  parts.demandTxt.runs = StringUtils.textToRichText(
    tier ? PHE.format(tier.thresholdDesc, [tier.threshold]) : '',
  );
}
