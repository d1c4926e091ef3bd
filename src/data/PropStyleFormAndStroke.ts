import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';

/**
 * Templates of attribute lines, by number of the style. {$0} is the name of the attribute, {$1} its value and {$2} the
 * bonus. MAX is replaced by the message for the highest level.
 */
const FORMS = {
  1: '{$0}+{$1}',
  10: '{color:#86310C}{$0}+{$1}{/color}',
  21: '{color:#7B3D19}{$0}+{$1}{/color}',
  22: '{color:#368308}{$0}+{$1}{/color}',
  23: '{color:#7B3D19}{$0}{/color}{color:#368308}+{$1}{/color}',
  24: '{color:#FEEBC3}{$0}：{/color}{color:#FFAE00}{$1}{/color}',
  25: '{color:#17DB1B}{$0}：{$1}{/color}',
  26: '{color:#FFAE00}{$0}：{$1}{/color}',
  27: '{color:#6F2708}{$0}+{$1}{/color}',
  28: '{color:#814E2B}{$0}            +{$1}{/color}',
  29: '{color:#06E30B}{$0}+{$1}{/color}',
  30: '{color:#0C690E}{$0} + {$1}{/color}',
  31: '{color:#368308}MAX{/color}',
  33: '{color:#02CD1F}{$0}：{$1}{/color}',
  34: '{color:#06E30B}{$0}：{$1}{/color}',
  35: '{color:#86310c}{$0}：{$1}{/color}',
  36: '{color:#0c690e}{$0}：{$1}{/color}',
  37: '{color:#0c690e}MAX{/color}',
  38: '{color:#86310c}{$0}+ {$1}{/color}',
  39: '{color:#86310C}{$0}：{$1}{/color}',
  40: '{color:#86310c}{$0}+{$1}{/color}',
  41: '{color:#0c690e}{$0}+{$1}{/color}',
  42: '{color:#86310C}{$0}：{$1}{/color}',
  43: '{color:#0c690e}{$1}{/color}',
  44: '{color:6117462} + {$1}{/color}',
  45: '{color:#86310c}{$0}：{/color}{color:#0c690e}{$1}{/color}',
  46: '{color:6117462}{$0}：{$1}{/color}',
  47: '{color:#EBD8CA}{$0}{/color}{color:#56A3EB}+{$1}{/color}',
  48: '{color:#31D935}{$0}+{$1}{/color}',
  49: '{color:#EBD8CA}{$0}：{$1}{/color}{color:#56A3EB}{$2}{/color}',
  50: '{color:#E1590F}{$0}：{$1}{/color}',
  51: '{color:#EBD8CA}{$0}：{/color}{color:#56A3EB}+{$1}{/color}',
  52: '{color:#EBD8CA}{$0}+{$1}{/color}',
  53: '{color:#86310C}{$0}: {$1}{/color}',
  54: '{color:#9B9B9B}{$0}+{$1}{$2}{/color}',
  55: '{color:#f572fa}{$0}+{$1}{$2}{/color}',
  56: '{color:#FDCF2E}{$0}+{$1}{$2}{/color}',
  57: '{color:#ED5656}{$0}+{$1}{$2}{/color}',
  58: '{color:#86310C}{$0}：{$1}{/color}{color:#0c690e}{$2}{/color}',
  59: '{color:#C559EE}{$0}：{$1}{/color}',
  60: '{color:#BDB5B3}{$0}：{$1}{/color}',
  61: '{color:#86310c}{$0}+{/color}{color:#0c690e}{$1}{/color}',
};

/** Numbers of the styles for text on pictures. This text has an outline. */
const OUTLINED = new Set(['24', '25', '26', '29', '33', '34']);

/**
 * Styles of attribute lines, by names such as "STYLE_1". `AttForm` contains the templates, and `AttStroke` the widths
 * of the outlines in pixels.
 */
export class PropStyleFormAndStroke {
  static #shared: PropStyleFormAndStroke | undefined;
  AttForm: Readonly<Record<string, string>> = {};
  AttStroke: Readonly<Record<string, number>> = {};
  private _fullLevelLabel = '';

  static get instance(): PropStyleFormAndStroke {
    return (PropStyleFormAndStroke.#shared ??= new PropStyleFormAndStroke());
  }

  /** Called once the messages are loaded. */
  init(): void {
    this._fullLevelLabel = Msg.getContent('common_max_lv');
    const forms = Object.entries(FORMS);
    this.AttForm = Object.fromEntries(
      forms.map(([style, form]) => [`STYLE_${style}`, form.replace('MAX', () => this._fullLevelLabel)]),
    );
    this.AttStroke = Object.fromEntries(
      forms.map(([style]) => [`STYLE_${style}`, OUTLINED.has(style) ? 2 : 0]),
    );
  }
}

classes.register('com.PropStyleFormAndStroke', PropStyleFormAndStroke);
