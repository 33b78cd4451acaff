import { useState } from 'react';
import { findKeyword, insertMention } from './keyword';
import { useSuggestions } from './useSuggestions';

type Options = {
  externalId: string;
  text: string;
  /** Told every new text, typed or inserted. */
  onChangeText: (text: string) => void;
  onPersonTap?: () => void;
};

/** Lets a composer's text mention people, groups and roles: what its field and its panel are given. */
export function useAutocompletePersons({ externalId, text, onChangeText, onPersonTap }: Options) {
  const [isTyping, setIsTyping] = useState(false);
  const keyword = isTyping ? findKeyword(text)?.keyword : undefined;
  const { suggestions, isLoading, forget } = useSuggestions(keyword, externalId);
  if (text === '' && suggestions.length > 0) forget();
  return {
    field: {
      value: text,
      onChangeText: (typed: string) => {
        setIsTyping(true);
        onChangeText(typed);
      },
      onBlur: () => setIsTyping(false),
    },
    panel: {
      isOpen: keyword !== undefined,
      isLoading,
      suggestions,
      onChoose: (mention: string) => {
        if (keyword === undefined) return;
        onChangeText(insertMention(text, mention));
        onPersonTap?.();
      },
    },
  };
}
