Pod::Spec.new do |s|
  s.name           = 'ZelkModules'
  s.version        = '1.0.0'
  s.summary        = 'What the app needs of the phone and no package offers'
  s.license        = 'UNLICENSED'
  s.author         = 'Zelk'
  s.homepage       = 'https://www.zelk.example'
  s.platforms      = { :ios => '16.4' }
  s.swift_version  = '5.9'
  s.source         = { :git => '' }
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
  s.source_files   = '**/*.swift'
end
