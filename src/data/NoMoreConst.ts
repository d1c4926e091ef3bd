import { classes } from '#platform/core/classes';

/** Questions that the player doesn't want to see again until the page is reloaded. */
export class NoMoreConst {
  /** True if the client no longer asks before a paid sweep of a material dungeon. */
  static dungeonMaterialMop = false;
  /** True if the client no longer asks before it buys materials with ingots to upgrade a talisman. */
  static talismanLevelUp = false;
  /** True if the client no longer asks before it buys materials with ingots to upgrade a talisman's soul. */
  static talismanSoulUp = false;
  /** True if the client no longer asks before a paid upgrade of the escort carriage. */
  static bodyguard = false;
  /** True if the client no longer asks before the player starts a guild dungeon without a chance of rewards. */
  static partyDungeonChallenge = false;
  /** True if the client ignores other players' requests for a friendly fight in the city of passion chat. */
  static bubblePointQc = false;
}

classes.register('com.NoMoreConst', NoMoreConst);
