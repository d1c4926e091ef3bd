/*
 * Runs `needs` on a few lines of code and small tables, to check that it keeps what the code names
 * and drops the rest.
 */
import { expect, test } from 'vitest';
import { needs } from './needs';

test('needs returns everything to which the code refers by name, including names in template strings', () => {
  // `needs` takes this code as it is, so the comment must go first, or `only_told` would count as
  // a message in use.
  const code = `
    // Msg.getPHE('only_told')
    Prompt.msgId('bag_full'); Msg.getPHE(\`rank_form_\${place}\`);
    image(\`resource/assets/res/chest_\${place}.png\`); this.bindItem(button, 20_105);
  `.replace(/^\s*\/\/.*$/gm, '');
  const tables = {
    MsgData: ['bag_full', 'rank_form_3', 'rank_title', 'only_told'].map(msgId => ({ msgId, msg: 'x' })),
    RedPointData: [{ triggerType: 2, childNodeList: [20_105] }, { triggerType: 20_105 }],
    OpenFunctionData: [{ id: 61_020, name: 'x' }],
    ActivityMgrData: [{ id: 1, funcId: 20_105 }],
  };
  const { messages, redPoints, functions, activities, files } = needs(tables, {}, code);
  // `rank_form_${place}` becomes a pattern that matches `rank_form_3` but not `rank_title`.
  expect(Object.keys(messages)).toEqual(['bag_full', 'rank_form_3']);
  expect(redPoints).toEqual([{ triggerType: 20_105, parents: [2] }]);
  expect([functions, activities]).toEqual([{}, [20_105]]);
  // biome-ignore lint/suspicious/noTemplateCurlyInString: as it stands in the code
  expect(files).toEqual(['resource/assets/res/chest_${place}.png']);
});
