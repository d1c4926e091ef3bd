import { reach } from '#platform/core/classes';

const number = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;
const numbers = (text = ''): number[] => text.split(',').map(number);

type Request = (value: string | undefined) => unknown;

/** What a link may ask the server for, by the name in it. Nothing else can be called. */
export const REQUESTS: ReadonlyMap<string, Request> = new Map(
  Object.entries<Request>({
    enterCity(city) {
      reach('Player')?.enterCity(number(city), 0);
      return true;
    },
    reqEnterTroubledBattleGround: () => reach('TroBattleCon')?.reqEnterTroubledBattleGround(),
    reqEnterCrossBossCity: () => reach('CrossBossCon')?.reqEnterCrossBossCity(),
    reqEnterPartyCity: () => reach('Party')?.reqEnterPartyCity(),
    reqEnterThreeCity: () => reach('Player')?.three?.reqEnterThreeCity(),
    reqEnterCaptureCity: () => reach('Player')?.three?.reqEnterCaptureCity(),
    reqSeekHelpGiveHand: rid => rid && reach('Player')?.stageHelp?.reqSeekHelpGiveHand(rid),
    reqJoinUndertownTeam(ids) {
      const [chapter, dungeon = 0, leader = 0] = numbers(ids);
      return reach('Undertown')?.reqJoinUndertownTeam(chapter, dungeon, leader);
    },
    reqChallenegBossBefail: () => reach('Player')?.bossBefail?.reqChallenegBossBefail(),
    reqBubblePointCity: () => reach('BubblePoint')?.reqBubblePointCity(),
    reqOutSideBossHelp(ids) {
      const [boss, second = 0, rid = 0] = numbers(ids);
      return reach('OutSideCon')?.reqEnterHelpFromSBoss(boss, second, rid);
    },
    openShopUI: page => reach('Player')?.shop?.openShopUI(number(page)),
    reqEnterDarkTower: () => reach('DarkTower')?.reqEnterDefaultTower(),
    reqEnterSoulTower: () => reach('SoulTower')?.reqEnterSoulTower(),
  }),
);
