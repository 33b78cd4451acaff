/*
 * Maps the type of a profile field to the component that edits it, so the form can draw fields
 * without knowing their kinds. The lookup takes own keys only: a type named like an inherited
 * member, such as toString, gives undefined and not a function.
 */
import type { ComponentType } from 'react';
import type { ProfileItemType } from '../../../tables/profileItems';
import type { ProfileFormElementProps } from './elementProps';
import { FileFormElement } from './FileFormElement';
import { PictureFormElement } from './PictureFormElement';
import {
  ListFormElement,
  ListSuggestFormElement,
  MultiSelectFormElement,
  SelectFormElement,
} from './SelectionElements';
import { CheckboxFormElement, YesNoFormElement } from './SwitchElements';
import { InputFormElement, TextAreaFormElement, TextReadonlyFormElement } from './TextElements';

// biome-ignore lint/suspicious/noExplicitAny: the field's type settles the shape of its value
type FormElement = ComponentType<ProfileFormElementProps<any>>;

/**
 * The Record type makes the compiler ask for an element as soon as ProfileItemType gains a member.
 * Some types share one: text is edited like input, and email is shown read only.
 */
const ELEMENTS: Record<ProfileItemType, FormElement> = {
  checkbox: CheckboxFormElement,
  email: TextReadonlyFormElement,
  file: FileFormElement,
  input: InputFormElement,
  list: ListFormElement,
  'list-suggest': ListSuggestFormElement,
  multiselect: MultiSelectFormElement,
  picture: PictureFormElement,
  select: SelectFormElement,
  text: InputFormElement,
  'text-readonly': TextReadonlyFormElement,
  textarea: TextAreaFormElement,
  yn: YesNoFormElement,
};

/** A type that the app doesn't know has no element. */
export const getFormElement = (type?: ProfileItemType): FormElement | undefined =>
  type && Object.hasOwn(ELEMENTS, type) ? ELEMENTS[type] : undefined;
