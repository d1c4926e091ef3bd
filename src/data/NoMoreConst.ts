import { classes } from '#platform/core/classes';

/** Confirmations that the player no longer wants to see; until the page is loaded again. */
export class NoMoreConst {
  /** Paid sweeps of material dungeons. */
  static dungeonMaterialMop = false;
  /** Materials bought with ingots for a talisman's level, and for its soul's. */
  static talismanLevelUp = false;
  static talismanSoulUp = false;
  /** Paid levels of the escort carriage. */
  static bodyguard = false;
  /** Guild dungeons begun alone, with no challenge and no help left. */
  static partyDungeonChallenge = false;
  /** Requests of other players in the bubble point city: they are not answered. */
  static bubblePointQc = false;
}

classes.register('com.NoMoreConst', NoMoreConst);
