/*
 * Maps names from links to the requests they may send. `LinkUtils.execFunction` looks up the name
 * and passes only the first parameter, so a request with several IDs reads them from one
 * comma-separated text. Each controller is looked up when the link is opened, and a missing one
 * yields undefined, which counts as no effect.
 */
import { use } from '#platform/core/classes';

const number = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;
/**
 * Empty or missing text gives [0], so the first number always exists, but later ones need
 * defaults: "7,3" as chapter and dungeon leaves the leader at 0.
 */
const numbers = (text = ''): number[] => text.split(',').map(number);

type Request = (value: string | undefined) => unknown;

/** Functions that send a request to the server, by the name in the link. Links can't call any other function. */
export const REQUESTS: ReadonlyMap<string, Request> = new Map(
  Object.entries<Request>({
    reqEnterTroubledBattleGround: () => use('TroBattleCon')?.reqEnterTroubledBattleGround(),
    reqEnterCrossBossCity: () => use('CrossBossCon')?.reqEnterCrossBossCity(),
    reqEnterPartyCity: () => use('Party')?.reqEnterPartyCity(),
    reqEnterThreeCity: () => use('Player')?.three?.reqEnterThreeCity(),
    reqEnterCaptureCity: () => use('Player')?.three?.reqEnterCaptureCity(),
    reqSeekHelpGiveHand: (rid = '') => use('Player')?.stageHelp?.reqSeekHelpGiveHand(rid),
    reqJoinUndertownTeam(ids) {
      const [chapter, dungeon = 0, leader = 0] = numbers(ids);
      return use('Undertown')?.reqJoinUndertownTeam(chapter, dungeon, leader);
    },
    reqChallenegBossBefail: () => use('Player')?.bossBefail?.reqChallenegBossBefail(),
    reqBubblePointCity: () => use('BubblePoint')?.reqBubblePointCity(),
    reqOutSideBossHelp(ids) {
      const [chapter, boss = 0, rid = 0] = numbers(ids);
      return use('OutSideCon')?.reqEnterHelpFromSBoss(chapter, boss, rid);
    },
    openShopUI: page => use('Player')?.shop?.openShopUI(number(page)),
    reqEnterDarkTower: () => use('DarkTower')?.reqEnterDefaultTower(),
    reqEnterSoulTower: () => use('SoulTower')?.reqEnterSoulTower(),
  }),
);
