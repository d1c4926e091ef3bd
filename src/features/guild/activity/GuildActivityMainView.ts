import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { GuildActivityLevelStackView } from './GuildActivityLevelStackView';
import { GuildActivityRewardStackView } from './GuildActivityRewardStackView';

/** Window for the player's activity in the guild. Has pages for the activity level and for the daily rewards. */
export class GuildActivityMainView extends TabWindow {
  static override skin = 'GuildActivityMainViewSkin';

  protected override get pages() {
    return [GuildActivityLevelStackView, GuildActivityRewardStackView];
  }
}

classes.register('GuildActivityMainView', GuildActivityMainView);
