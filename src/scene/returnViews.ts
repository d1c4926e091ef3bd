import { Data } from '#data/Data';
import { SceneType } from '#data/scenes';
import { use } from '#platform/core/classes';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';

/** Type of links that open a window. */
const OPEN_PANEL = 3;

type View = readonly [name: string, params?: unknown];

/** Windows that open when the player returns to the main stage. */
interface ReturnView {
  /** Names and parameters of the windows in the order in which they open, or a link to a single window. */
  readonly views: readonly View[] | string;
  /**
   * Name of a window. If the player has tapped advice after a defeat, the recommended window only opens when
   * this window is open.
   */
  readonly waitFor?: string;
}

const one = (...view: View): ReturnView => ({ views: [view] });

function honorViews(): ReturnView {
  const params = use('KingHonor')?.isPracticeMode ? { state: 'practice_state' } : undefined;
  return {
    views: [['CrossServerHonorStackView'], ['HonorStackView', params]],
    waitFor: 'HonorStackView',
  };
}

/** Windows to open, by the type of the scene that the player has left. */
const VIEWS: Readonly<Record<number, () => ReturnView | undefined>> = {
  [SceneType.LIMITED_CHALLENGE]() {
    const id = use('TimeChallengeCon')?.getOpenChallengeId();
    return id ? one('LimitedChallengeView', { id }) : undefined;
  },
  [SceneType.KING_HONOR_ROBOT]: honorViews,
  [SceneType.SPECIAL_BOSS]: () => one('SpecialBossView', use('SpecialBossCon')?.get_viewIndex()),
  [SceneType.BLOODY_BATTLE]() {
    const stage = use('BloodyBattleCon')?.nextBattleStage;
    return stage ? { ...one('BossBloodyRoomView', stage), waitFor: 'BossBloodyRoomView' } : undefined;
  },
  [SceneType.KING_HONOR]: honorViews,
  [SceneType.UNDERTOWN]() {
    const undertown = use('Undertown');
    undertown?.clearTeam();
    return one('UnderTownRoomView', undertown?.getDefautChaId());
  },
  [SceneType.WANTED_ORDER]: () => ({
    views: [['WantedOrderMainView'], ...(use('Wanted')?.currentTeam ? [['WantedPublishView'] as const] : [])],
  }),
};

export function returnViewOf(sceneType: number): ReturnView | undefined {
  const special = VIEWS[sceneType];
  if (special) return special();
  const link = Data.getItem('RoomData', sceneType)?.quitUi;
  return link ? { views: link, waitFor: link.split(':')[0] } : undefined;
}

export function openReturnView({ views }: ReturnView): void {
  if (typeof views === 'string') LinkUtils.openTypeLink(OPEN_PANEL, views);
  else for (const [name, params] of views) UI.in.openUI(name, params);
}
