import { Msg } from '#framework/messages/Msg';
import { StringUtils } from '#platform/core/StringUtils';
import type { TalentInfo, TalentValues } from './TalentInfo';

/** What the talent does with these values, as rich text. Its description may be a message's key. */
export const describe = ({ desc }: TalentInfo, values: TalentValues) =>
  StringUtils.textToRichText(Msg.getParam(desc, values));
