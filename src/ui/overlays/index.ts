import { overlays } from '@/platform/feedback'

Object.assign(overlays, {
  Cropper: () => import('./Cropper.vue'),
  PaymentStandIn: () => import('./PaymentStandIn.vue'),
  Scanner: () => import('./Scanner.vue'),
  ShareGuide: () => import('./ShareGuide.vue'),
  SharePreview: () => import('./SharePreview.vue'),
  AccountStandIn: () => import('./AccountStandIn.vue'),
} satisfies typeof overlays)
