import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { GuildActivityLevelStackView } from './GuildActivityLevelStackView';
import { GuildActivityRewardStackView } from './GuildActivityRewardStackView';

/** What the player does for his guild, and what that brings him. */
export class GuildActivityMainView extends TabWindow {
  static override skin = 'GuildActivityMainViewSkin';
  override modal = true;

  protected override get pages() {
    return [GuildActivityLevelStackView, GuildActivityRewardStackView];
  }
}

classes.register('GuildActivityMainView', GuildActivityMainView);
