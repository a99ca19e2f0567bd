import type { NavController } from '@ionic/angular/common';
import type { DocumentReference } from '../kinds/document-identity';

/** Opens the document's page, or that of a line of a statement; it gets what is known so far and shows it at once. */
export function openDocumentPage(navigation: NavController, document: DocumentReference): void {
  const { DocModule, DocType, Id } = document;
  const page = DocModule && DocType ? ['document-info', DocModule, DocType] : ['statement-info'];
  // Some banks give lines no id; their page does without.
  void navigation.navigateForward(['/cabinet/documents', ...page, Id || 'line'], { info: document });
}
