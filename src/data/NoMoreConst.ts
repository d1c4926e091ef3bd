import { classes } from '#platform/core/classes';

/** Confirmations that the player has switched off until the page is reloaded. */
export class NoMoreConst {
  /** Paid sweeps of material dungeons. */
  static dungeonMaterialMop = false;
  /** Materials bought with ingots to upgrade a talisman. */
  static talismanLevelUp = false;
  static talismanSoulUp = false;
  /** Paid upgrades of the escort carriage. */
  static bodyguard = false;
  /** Guild dungeons started alone with no challenges or help left. */
  static partyDungeonChallenge = false;
  /** Requests of other players in the bubble point city. They aren't answered. */
  static bubblePointQc = false;
}

classes.register('com.NoMoreConst', NoMoreConst);
